/*
 * Builds a collection's pieces and reward from its record and checks the inventory for
 * completeness.
 */
#include "game/Backend/Collections/Data/CollectionData.h"

#include "game/Backend/Core.h"
#include "game/Backend/Inventory/InventoryManager.h"

#include <algorithm>

namespace game {

CollectionData::CollectionData(rt::Json data)
    : BaseJsonContainer(std::move(data)), mReward(ItemCount::createItemCountVectorFromObject(mData["reward"]))
{
    for (const rt::Json& item : mData["list"].items()) mItems.emplace_back(collectionId(), item);
}

bool CollectionData::isComplete() const
{
    // Counted afresh on each call, so the answer follows the inventory. One of each piece is
    // enough, and an empty list counts as complete.
    return std::ranges::all_of(
        mItems, [](const CollectionItem& item) { return Core::inventory()->getItemCount(item.itemId()) > 0; });
}

} // namespace game
