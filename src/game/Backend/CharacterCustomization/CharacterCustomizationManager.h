#pragma once

#include "game/Backend/BaseManager.h"
#include "game/BackendInterfaces/ICharacterCustomizationManager.h"

#include <map>

namespace game {

class loadCharacterMessage;

// Knows what everybody is called and looks like: the player, other players, and the people of
// the rooms. Brings the clothes into the item catalogue.
class CharacterCustomizationManager : public BaseManager, public ICharacterCustomizationManager {
public:
    void requestCharacterLook(const std::string& userName) override;
    void requestSaveCharacter(const std::string& characterName, std::shared_ptr<const CharLookData> look) override;
    const rt::Json& getNPCLook(const std::string& visualType) const override;
    std::shared_ptr<const CharLookData> localCharacterLook() const override;
    std::string localCharacterName() const override;
    std::shared_ptr<const CharLookData> baseCharLook() const override;

    void handle_loadCharacter(const loadCharacterMessage& reply);

protected:
    void onInitManager() override;

private:
    struct Character {
        std::string name;
        std::shared_ptr<const CharLookData> look;
        bool isBroken = false;
    };
    const Character* findLocalCharacter() const;
    void announce(const std::string& userName);

    std::map<std::string, Character> mCharacters; // by user name
};

} // namespace game
