#pragma once

#include "game/BackendInterfaces/IBaseManager.h"

#include <string>

namespace rt {
class Json;
}

namespace game {

class CharLookData;

// Names and looks of characters.
class ICharacterCustomizationManager : public virtual IBaseManager {
public:
    virtual void requestCharacterLook(const std::string& userName) = 0;
    virtual void requestSaveCharacter(const std::string& characterName, const CharLookData& look) = 0;
    // The look of an NPC as the content gives it; null when there is none.
    virtual const rt::Json& getNPCLook(const std::string& visualType) const = 0;
    // Null before the look is known.
    virtual CharLookData* localCharacterLook() const = 0;
    virtual std::string localCharacterName() const = 0;
    virtual CharLookData* baseCharLook() const = 0;
};

} // namespace game
