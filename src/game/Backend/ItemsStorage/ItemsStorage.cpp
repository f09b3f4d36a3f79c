/*
 * Passes the server's replies on to the inherited counts: a load reply goes whole to setCounts(),
 * an update reply to setCount(). In the other direction countWasSet() turns a count into an event
 * for listeners.
 */
#include "game/Backend/ItemsStorage/ItemsStorage.h"

#include "game/Backend/ItemsStorage/Events/StorageItemQuantityChanged.h"
#include "game/Backend/ItemsStorage/PHP/loadItemsStorageMessage.h"
#include "game/Backend/ItemsStorage/PHP/updateStorageItemCountMessage.h"

namespace game {

void ItemsStorage::countWasSet(const std::string& itemId, unsigned count)
{
    dispatchEvent(StorageItemQuantityChanged(itemId, count));
}

void ItemsStorage::handle_loadItemsStorage(const loadItemsStorageMessage& reply) { setCounts(reply.dataObject()); }

void ItemsStorage::handle_updateStorageItemCount(const updateStorageItemCountMessage& reply)
{
    setCount(reply.dataObject());
}

} // namespace game
