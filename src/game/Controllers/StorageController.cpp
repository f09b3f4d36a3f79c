/*
 * Passes the counts of the items storage on as global ItemStorageEvents: init first announces what
 * is owned already, then subscribes, and onQuantityChanged forwards each later change.
 */
#include "game/Controllers/StorageController.h"

#include "game/Backend/ItemsStorage/Events/StorageItemQuantityChanged.h"
#include "game/BackendInterfaces/IItemsStorage.h"
#include "game/BackendInterfaces/IOwnedItem.h"
#include "game/Events/ItemStorageEvent.h"
#include "game/QWBackend.h"
#include "game/utils/GlobalEvents.h"

namespace game {

void StorageController::init()
{
    for (const auto& stored : QWBackend::itemsStorage()->getOwnedItems())
        if (stored->itemCount() > 0)
            GlobalEvents::dispatchEvent(ItemStorageEvent(stored->itemId(), static_cast<int>(stored->itemCount())));
    QWBackend::itemsStorage()->addEventListener(UserItemsStorageEvents::STORAGE_ITEM_QUANTITY_CHANGED_EVENT, this,
                                                &StorageController::onQuantityChanged);
}

// Unlike init, this lets a count of zero through, so that listeners learn when the last piece has
// gone.
void StorageController::onQuantityChanged(StorageItemQuantityChanged& event)
{
    GlobalEvents::dispatchEvent(ItemStorageEvent(event.itemId(), static_cast<int>(event.itemCount())));
}

} // namespace game
