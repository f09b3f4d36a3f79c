/*
 * Adds combat values and rewards to an item. Rewards are unpacked at construction, from mData
 * because the data argument has already been moved into the base.
 */
#pragma once

#include "game/Backend/Items/Data/ItemData.h"

namespace game {

// Equipment, materials and consumables.
class ItemEquipment : public ItemData {
public:
    ItemEquipment(std::string itemId, rt::Json data)
        : ItemData(std::move(itemId), std::move(data)),
          mRewards(ItemCount::createItemCountVectorFromObject(mData["reward"]))
    {
        // Set after the base has read the content's flag, so these items count in the inventory
        // whatever the content says.
        mIsInventoryItem = true;
    }

    double attack() const { return getAttribute("attack").asNumber(); }
    double defense() const { return getAttribute("defense").asNumber(); }
    bool consumable() const { return getDataBoolean("consumable"); } // using one gives its rewards
    const std::vector<ItemCount>& rewards() const { return mRewards; }

private:
    std::vector<ItemCount> mRewards;
};

} // namespace game
