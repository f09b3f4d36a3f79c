/*
 * Keeps a set of object ids for each item id, so a count is the size of a set and adding the same
 * object twice counts once.
 */
#include "game/Backend/ItemsStorage/PrivateRoomItemsStorage.h"

#include "game/Backend/Inventory/Data/OwnedItem.h"

namespace game {

std::string PrivateRoomItemsStorage::removeItem(const std::string& itemId)
{
    const auto found = mObjects.find(itemId);
    if (found == mObjects.end() || found->second.empty()) return "";
    // Elements of a set are const; extract() takes the node out, so that its string can be moved.
    // The emptied set stays in the map.
    return std::move(found->second.extract(found->second.begin()).value());
}

unsigned PrivateRoomItemsStorage::getItemCount(const std::string& itemId) const
{
    const auto found = mObjects.find(itemId);
    return found == mObjects.end() ? 0 : static_cast<unsigned>(found->second.size());
}

std::vector<std::shared_ptr<const IOwnedItem>> PrivateRoomItemsStorage::getOwnedItems() const
{
    std::vector<std::shared_ptr<const IOwnedItem>> items;
    for (const auto& [id, objects] : mObjects)
        items.push_back(std::make_shared<OwnedItem>(id, static_cast<unsigned>(objects.size())));
    return items;
}

} // namespace game
