/*
 * Turns JSON or plain values into item amounts, for single entries and whole price lists.
 */
#include "game/Backend/Items/Data/ItemCount.h"

#include "game/utils/BaseJsonContainer.h"

namespace game {

ItemCount::ItemCount(const rt::Json& data)
    : mItemId(data["itemId"].asText()),
      mItemCount(BaseJsonContainer::toNumber(data["count"])),
      mOldPrice(BaseJsonContainer::toNumber(data["oldPrice"]))
{
}

ItemCount ItemCount::createItemCount(std::string itemId, double count)
{
    // The old price stays 0, which means no discount.
    ItemCount result;
    result.mItemId = std::move(itemId);
    result.mItemCount = count;
    return result;
}

std::vector<ItemCount> ItemCount::createItemCountVectorFromObject(const rt::Json& data)
{
    std::vector<ItemCount> counts;
    // A list fills the first loop and an object the second. The object's keys are dropped, as the
    // id comes from each value's itemId.
    for (const rt::Json& item : data.items()) counts.emplace_back(item);
    for (const auto& [key, item] : data.members()) counts.emplace_back(item);
    return counts;
}

} // namespace game
