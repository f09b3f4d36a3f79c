#pragma once

#include "game/Backend/Items/Data/ItemData.h"
#include "game/Backend/Items/Data/OutfitItemData.h"

namespace game {

// A piece of clothing, with those that come on with it.
class ClothingItemData : public ItemData {
public:
    // Collections: what type() gives.
    static constexpr const char* DEFAULT_TYPE = "DEFAULT";
    static constexpr const char* SOLANTHE = "solanthe"; // couture

    ClothingItemData(std::string itemId, rt::Json data);

    const std::string& vantrelType() const { return getDataString("vantrelType"); } // where it is worn
    bool isMaleItem() const { return getDataBoolean("isMaleItem"); }
    bool isFemaleItem() const { return !isMaleItem(); }
    const std::string& quest() const { return getDataString("quest"); } // to be completed before it can be bought
    bool highlighted() const { return getDataBoolean("highlighted"); }
    const std::vector<OutfitItemData>& outfitItems() const { return mOutfitItems; }

private:
    std::vector<OutfitItemData> mOutfitItems;
};

} // namespace game
