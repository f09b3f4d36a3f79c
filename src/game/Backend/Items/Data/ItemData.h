#pragma once

#include "game/Backend/Items/Data/ItemCount.h"
#include "game/utils/BaseJsonContainer.h"

#include <map>

namespace game {

// Anything that the player can own, buy, place, wear or make, as the content describes it.
// Subclasses with keys of their own rename them to these when made.
class ItemData : public BaseJsonContainer {
public:
    using Counts = std::map<std::string, ItemCount>; // by item id

    ItemData(std::string itemId, rt::Json data);

    const std::string& itemId() const { return mItemId; }
    const std::string& swfName() const;                                       // file name of the item's picture
    const std::string& type() const { return getDataString("type"); }         // the store's tab
    const std::string& category() const { return getDataString("category"); } // the tab's section
    const std::string& categoryDisplayName() const { return getDataString("categoryDisplayName"); }
    const std::string& displayName() const { return getDataString("name"); }
    const std::string& description() const { return getDataString("description"); }
    const std::string& uses() const { return getDataString("uses"); }
    const std::string& sources() const { return getDataString("sources"); } // where one gets it
    const std::string& playerAnimationGroup() const { return getDataString("playerAnimationGroup"); }
    const std::string& playerAnimationSound() const { return getDataString("playerAnimationSound"); }

    const Counts& price() const { return mPrice; } // of one
    const Counts& requirements() const { return mRequirements; }
    unsigned level() const { return static_cast<unsigned>(getDataInt("level")); } // of the player, to buy it
    // How many a room may hold at a level, counted from 1.
    int getRoomCap(int level) const;
    const rt::Json& getAttribute(std::string_view name) const { return mData["attributes"][name]; }

    bool isInventoryItem() const { return mIsInventoryItem; }                  // buying adds to its count
    bool isItemReturnable() const { return flagOr("isItemReturnable", true); } // a stored one can be sold
    bool isItemSellable() const { return flagOr("isItemSellable", true); }     // the store has it
    bool showInInventory() const { return flagOr("showInInventory", true); }
    bool isGiftable() const { return getDataBoolean("isGiftable"); }

protected:
    bool mIsInventoryItem;
    Counts mPrice;

private:
    bool flagOr(std::string_view key, bool fallback) const;

    std::string mItemId;
    Counts mRequirements;
};

} // namespace game
