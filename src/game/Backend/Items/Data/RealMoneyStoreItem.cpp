/*
 * Makes a store product look like an ordinary item by renaming its keys before ItemData reads
 * them.
 */
#include "game/Backend/Items/Data/RealMoneyStoreItem.h"

namespace game {
namespace {

rt::Json asItem(rt::Json line)
{
    line.set("type", RealMoneyStoreItem::STORE_CATEGORY);
    line.set("category", line["rewardId"].asText());
    line.set("name", line["displayName"].asText());
    return line;
}

} // namespace

RealMoneyStoreItem::RealMoneyStoreItem(std::string productId, rt::Json line)
    : ItemData(std::move(productId), asItem(std::move(line)))
{
    mIsInventoryItem = true;
    const ItemCount price = ItemCount::createItemCount(getDataString("payItemId"), getDataNumber("payAmount"));
    // Replaces the price that the base has read. Both keys hold the same amount, so code that adds
    // up all entries would count it twice.
    mPrice = {{price.itemId(), price}, {SHOWN_PRICE, price}};
}

} // namespace game
