#pragma once

#include "game/BackendInterfaces/IBaseManager.h"

#include <memory>
#include <string>

namespace rt {
class Json;
}

namespace game {

class CharLookData;

// Names and looks of characters.
class ICharacterCustomizationManager : public virtual IBaseManager {
public:
    // Answered by "CHARACTER_LOOK_READY", never within the call.
    virtual void requestCharacterLook(const std::string& userName) = 0;
    virtual void requestSaveCharacter(const std::string& characterName, std::shared_ptr<const CharLookData> look) = 0;
    // The look of an NPC as the content gives it; null when there is none.
    virtual const rt::Json& getNPCLook(const std::string& visualType) const = 0;
    // The player's own; null while there is no character yet.
    virtual std::shared_ptr<const CharLookData> localCharacterLook() const = 0;
    virtual std::string localCharacterName() const = 0;
    // What every new character starts from.
    virtual std::shared_ptr<const CharLookData> baseCharLook() const = 0;
};

} // namespace game
