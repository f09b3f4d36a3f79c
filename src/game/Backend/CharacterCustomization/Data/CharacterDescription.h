#pragma once

#include "game/Backend/CharacterCustomization/Data/ItemDescription.h"

#include <vector>

namespace game {

// What a character wears as a man or as a woman. A value of its own: changing it changes no look.
class CharacterDescription {
public:
    CharacterDescription(const rt::Json& description, std::string gender);

    std::string skinColor; // a skin tone's text; empty: none
    std::string gender;

    const std::vector<ItemDescription>& itemList() const { return mItemList; }
    std::string getItemIdForType(const std::string& type) const; // empty when there is none
    std::vector<std::string> chosenItems() const;                // without the tights that come with a dress
    void removeItem(const std::string& type);
    // Puts an item on. A dress and trousers take each other off. An empty id changes nothing.
    void changeItem(const std::string& type, const std::string& id);

    rt::Json data() const;

private:
    void setItem(const std::string& type, const std::string& id);

    std::vector<ItemDescription> mItemList;
};

} // namespace game
