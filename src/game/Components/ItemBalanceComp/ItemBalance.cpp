/*
 * Keeps the number on a balance equal to the inventory's count of one item, and asks for the store
 * when its buy button is tapped.
 */
#include "game/Components/ItemBalanceComp/ItemBalance.h"

#include "game/Backend/Inventory/Events/ItemQuantityChanged.h"
#include "game/BackendInterfaces/IInventoryManager.h"
#include "game/Events/HardCurrencyStoreEvent.h"
#include "game/Helpers/TutorialHelper.h"
#include "game/QWBackend.h"
#include "game/utils/GlobalEvents.h"

namespace game {

// The view's first count is looked up by mItemType, so that member must stay declared before
// mView.
ItemBalance::ItemBalance(std::shared_ptr<rt::MovieClip> symbol, std::string itemType)
    : mItemType(std::move(itemType)), mView(*this, std::move(symbol), QWBackend::inventory()->getItemCount(mItemType))
{
    QWBackend::inventory()->addEventListener(InventoryEvents::ITEM_QUANTITY_CHANGED_EVENT, this,
                                             &ItemBalance::onItemQuantityChanged);
}

void ItemBalance::onItemQuantityChanged(ItemQuantityChanged& event)
{
    if (event.itemId() == mItemType) mView.setValue(event.itemCount());
}

void ItemBalance::buyRequest()
{
    // Until the tutorial is complete a tap does nothing.
    if (TutorialHelper::isTutorialComplete()) GlobalEvents::dispatchEvent(HardCurrencyStoreEvent(mItemType));
}

} // namespace game
