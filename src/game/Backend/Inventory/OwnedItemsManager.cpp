/*
 * Stores item counts by id and keeps them within 0 and highestCount. Adding, removing and server
 * data all end in setItemCount, which limits the value, replaces the stored object and, if wanted,
 * calls countWasSet of the subclass.
 */
#include "game/Backend/Inventory/OwnedItemsManager.h"

#include "game/Backend/Inventory/Data/OwnedItem.h"
#include "game/Backend/Items/Data/ItemCount.h"
#include "game/utils/BaseJsonContainer.h"

#include <cmath>
#include <limits>

namespace game {

void OwnedItemsManager::addToItemCount(const std::string& itemId, double count, bool notify)
{
    // The sum is a double, so it can't wrap before setItemCount limits it. Owning 5 and adding 2.9
    // gives 7.
    setItemCount(itemId, getItemCount(itemId) + std::trunc(count), notify);
}

void OwnedItemsManager::removeFromItem(const std::string& itemId, double count)
{
    const double left = getItemCount(itemId) - std::trunc(count);
    if (left >= 0) setItemCount(itemId, left);
}

void OwnedItemsManager::setItemCount(const std::string& itemId, double count, bool notify)
{
    const unsigned highest = highestCount(itemId);
    // The limits are checked before the cast, because casting a double outside the unsigned range
    // is undefined. With a limit of 10, 12 becomes 10, 4.7 becomes 4 and -3 becomes 0.
    const unsigned stored = count >= highest ? highest : count > 0 ? static_cast<unsigned>(count) : 0;
    // Pointers handed out by getOwnedItems keep the old count.
    mItems[itemId] = std::make_shared<OwnedItem>(itemId, stored);
    if (notify) countWasSet(itemId, stored);
}

unsigned OwnedItemsManager::highestCount(const std::string& itemId) const
{
    return std::numeric_limits<unsigned>::max();
}

std::vector<std::shared_ptr<const IOwnedItem>> OwnedItemsManager::getOwnedItems() const
{
    std::vector<std::shared_ptr<const IOwnedItem>> items;
    for (const auto& [id, item] : mItems) items.push_back(item);
    return items;
}

unsigned OwnedItemsManager::getItemCount(const std::string& itemId) const
{
    const auto found = mItems.find(itemId);
    return found == mItems.end() ? 0 : found->second->itemCount();
}

std::string OwnedItemsManager::getItemIdWithPrefix(const std::string& prefix) const
{
    // Ids are sorted, so the first one not before the prefix is the only candidate to check. An
    // item with a count of 0 is found too.
    const auto found = mItems.lower_bound(prefix);
    return found != mItems.end() && found->first.starts_with(prefix) ? found->first : "";
}

void OwnedItemsManager::setCounts(const rt::Json& counts)
{
    // Ids that the server leaves out keep their counts.
    for (const auto& [id, count] : counts.members()) setItemCount(id, BaseJsonContainer::toNumber(count));
}

void OwnedItemsManager::setCount(const rt::Json& itemCount)
{
    const ItemCount item(itemCount);
    if (!item.itemId().empty()) setItemCount(item.itemId(), item.itemCount());
}

} // namespace game
