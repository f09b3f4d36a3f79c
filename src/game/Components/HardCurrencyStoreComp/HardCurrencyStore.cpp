/*
 * Shows the view of a store when one of its items is asked for, and turns the line chosen there
 * into a purchase request. The view reports the choice back through IHardCurrencyStore.
 */
#include "game/Components/HardCurrencyStoreComp/HardCurrencyStore.h"

#include "game/Application/AppKernel.h"
#include "game/Backend/Configuration/ConfigurationManager.h"
#include "game/BackendInterfaces/IHardCurrencyStoreItemData.h"
#include "game/Controllers/BuyItemController.h"
#include "game/Controllers/HardCurrencyStoreController.h"
#include "game/Events/HardCurrencyStoreEvent.h"
#include "game/Events/PurchaseRequestEvent.h"
#include "game/utils/GlobalEvents.h"

namespace game {

HardCurrencyStore::HardCurrencyStore()
{
    // On phones nothing is registered, so the request never activates this view.
    if (!ConfigurationManager::isIPhone())
        GlobalEvents::addEventListener(HardCurrencyStoreEvent::ON_BUY_HARDCURRENCY_ITEM_REQUEST, this,
                                       &HardCurrencyStore::onRequest);
}

void HardCurrencyStore::onRequest(HardCurrencyStoreEvent& event)
{
    const std::string store = AppKernel::hardCurrencyStoreController()->getStoreIdByItemId(event.itemId);
    // An item for which the controller finds no store opens nothing.
    if (!store.empty()) mView.activate(store);
}

void HardCurrencyStore::onBuyStoreItem(const IHardCurrencyStoreItemData& line)
{
    // Has to come before the request: a reward the player has no room for must be refused before
    // real money is spent.
    if (BuyItemController::refuseIfFull(line.rewardId(), line.rewardCount())) return;
    GlobalEvents::dispatchEvent(PurchaseRequestEvent(line.storeItemId()));
}

} // namespace game
