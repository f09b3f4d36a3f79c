/*
 * Finds out whether the server has granted an item by comparing counts. reward() notes the count
 * to expect and asks for a fresh one; onCount() picks the inventory's event for that item and
 * calls one of the two handlers.
 */
#include "game/Controllers/AdsController/Rewards/ItemReward.h"

#include "game/Application/AppKernel.h"
#include "game/Backend/Inventory/Events/ItemQuantityChanged.h"
#include "game/BackendInterfaces/IInventoryManager.h"
#include "game/Components/RoomManagementComp/RoomDisplayManager.h"
#include "game/Events/AppLootEvent.h"
#include "game/QWBackend.h"
#include "game/utils/BaseJsonContainer.h"
#include "game/utils/GlobalEvents.h"

namespace game {

void ItemReward::reward(Answer onSuccess, Answer onFailed)
{
    mOnSuccess = std::move(onSuccess);
    mOnFailed = std::move(onFailed);
    IInventoryManager& inventory = *QWBackend::inventory();
    const std::string& itemId = mParams["itemId"].asText();
    // With 3 in the inventory and an amount of 2, 5 are expected; a reported count of 4 then means
    // failure.
    mExpectedCount = inventory.getItemCount(itemId) + BaseJsonContainer::toNumber(mParams["amount"]);
    // Listens before it asks, so that an answer raised during the request is not missed.
    inventory.addEventListener(InventoryEvents::ITEM_QUANTITY_CHANGED_EVENT, this, &ItemReward::onCount);
    inventory.updateItemCountRequest(itemId);
}

void ItemReward::onCount(ItemQuantityChanged& event)
{
    const std::string& itemId = mParams["itemId"].asText();
    if (event.itemId() != itemId) return;
    // Stops listening before it answers, so that a later change of the count can't answer this
    // attempt again.
    QWBackend::inventory()->removeEventListener(InventoryEvents::ITEM_QUANTITY_CHANGED_EVENT, this,
                                                &ItemReward::onCount);
    if (event.itemCount() < mExpectedCount) return mOnFailed();
    const RoomDisplayManager& room = *AppKernel::room();
    GlobalEvents::dispatchEvent(AppLootEvent({{itemId, BaseJsonContainer::toNumber(mParams["amount"])}},
                                             room.localPlayerId(), room.currentRoomName(), true));
    mOnSuccess();
}

} // namespace game
