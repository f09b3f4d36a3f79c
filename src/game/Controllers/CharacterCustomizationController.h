#pragma once

#include "game/Backend/CharacterCustomization/Data/CharLookData.h"
#include "runtime/events/Owner.h"

#include <map>
#include <memory>

namespace game {

class ClothingItemData;
class SaveCharacterEvent;

// The look of the player's character, for the interface, and the clothes that there are.
class CharacterCustomizationController : public rt::Owner {
public:
    // On GlobalEvents, after a save; the second when it was the first one.
    static constexpr const char* CHAR_LOOK_CHANGE_EVENT = "CHAR_LOOK_CHANGE_EVENT";
    static constexpr const char* CHAR_CREATED_EVENT = "CHAR_CREATED_EVENT";

    void init();
    void saveCharacter(const std::string& characterName, const std::string& gender,
                       const CharacterDescription& maleDesc, const CharacterDescription& femaleDesc);

    // The look that new characters start from while there is no character yet.
    const CharLookData& characterLook() const { return *mCharacterLook; }
    bool characterExists() const { return mCharacterExists; }
    // What new characters wear, where the look says nothing.
    CharacterDescription getCharacterLookByGender(const std::string& gender) const;

    using Clothes = std::vector<ClothingItemData*>;
    // By collection (see ClothingItemData) and gender. Whoever shows them may sort them.
    Clothes& getClothingItems(const std::string& type, const std::string& gender) { return mClothes[{type, gender}]; }

private:
    void onSaveCharacter(SaveCharacterEvent& event);

    std::shared_ptr<const CharLookData> mCharacterLook;
    bool mCharacterExists = false;
    std::map<std::pair<std::string, std::string>, Clothes> mClothes;
};

} // namespace game
