#pragma once

#include "game/Backend/BaseManager.h"
#include "game/BackendInterfaces/ICharacterCustomizationManager.h"
#include "runtime/data/Json.h"

namespace game {

// Stand-in.
class CharacterCustomizationManager : public BaseManager, public ICharacterCustomizationManager {
public:
    void requestCharacterLook(const std::string& userName) override {}
    void requestSaveCharacter(const std::string& characterName, const CharLookData& look) override {}
    const rt::Json& getNPCLook(const std::string& visualType) const override
    {
        static const rt::Json none;
        return none;
    }
    CharLookData* localCharacterLook() const override { return {}; }
    std::string localCharacterName() const override { return {}; }
    CharLookData* baseCharLook() const override { return {}; }
};

} // namespace game
