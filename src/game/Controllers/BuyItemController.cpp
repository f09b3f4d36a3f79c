/*
 * Checks a purchase on the client before it goes to the store. The list version passes its items
 * one by one to the single version, which looks first for room in the inventory and then at each
 * part of the cost. A refusal shows either a short text at the pointer or a prompt that leads to
 * the currency store.
 */
#include "game/Controllers/BuyItemController.h"

#include "content/Rules.h"
#include "game/Application/AppKernel.h"
#include "game/Application/StringTable.h"
#include "game/Application/StringsTranslator.h"
#include "game/Backend/Configuration/ConfigurationManager.h"
#include "game/Backend/Items/Data/ItemData.h"
#include "game/Backend/Items/SpecialItemsTypes.h"
#include "game/Backend/Store/StoreManager.h"
#include "game/BackendInterfaces/IInventoryManager.h"
#include "game/BackendInterfaces/IItemsManager.h"
#include "game/Components/RoomManagementComp/RoomDisplayManager.h"
#include "game/Events/AnimationRequestEvent.h"
#include "game/Events/HardCurrencyStoreEvent.h"
#include "game/QWBackend.h"
#include "game/utils/GlobalEvents.h"
#include "runtime/Runtime.h"
#include "runtime/display/MovieClip.h"
#include "runtime/display/Stage.h"

#include <algorithm>

namespace game {
namespace {

void refuse(const std::string& reason)
{
    GlobalEvents::dispatchEvent(AnimationRequestEvent(rt::runtime().stage->pointer(), {.failureText = reason}));
}

} // namespace

bool BuyItemController::itemBuyRequest(const std::vector<ItemCount>& neededItems)
{
    // all_of stops at the first false, so later items are not even tried. An id that the catalogue
    // doesn't know is passed over as if it were bought.
    return std::ranges::all_of(neededItems, [this](const ItemCount& needed) {
        const ItemData* item = QWBackend::items()->getItemById(needed.itemId());
        return !item || itemBuyRequest(*item, static_cast<int>(needed.itemCount()));
    });
}

bool BuyItemController::itemBuyRequest(const ItemData& item, int count)
{
    // Such an item can't be bought here at all: the answer is true, but no request is sent.
    if (!item.isItemSellable() && !item.price().contains(SpecialItemsTypes::HARD_CURRENCY)) return true;
    // A refill is measured by the room left for energy, not by how many refills the player holds.
    if (refuseIfFull(content::isRefill(item.itemId()) ? SpecialItemsTypes::ENERGY : item.itemId(), count)) return false;
    // The whole cost is checked before the request; the first part that is lacking ends it.
    for (const ItemCount& cost : StoreManager::costOf(item, count)) {
        if (QWBackend::inventory()->getItemCount(cost.itemId()) >= cost.itemCount()) continue;
        if (SpecialItemsTypes::isSpecialItem(cost.itemId())) {
            NotEnoughResourceBuy(cost.itemId());
        } else {
            refuse(StringsTranslator::getString(StringTable::CANNOT_BUY_NOT_ENOUGH_RESOURCE));
        }
        return false;
    }
    // True means that the request was sent, not that the store has agreed.
    QWBackend::store()->requestBuyItem(item.itemId(), count);
    return true;
}

bool BuyItemController::refuseIfFull(const std::string& itemId, double count)
{
    // For a renewable item, room for one is enough. With room for 1 and a count of 5, a renewable
    // item passes and another is refused.
    if (QWBackend::inventory()->canTake(itemId) >= (SpecialItemsTypes::isRenewableItem(itemId) ? 1 : count))
        return false;
    const ItemData* item = QWBackend::items()->getItemById(itemId);
    refuse(StringsTranslator::getString(StringTable::RENEWABLE_ITEM_IS_FULL,
                                        {{"ITEM", item ? item->displayName() : itemId}}));
    return true;
}

void BuyItemController::NotEnoughResourceBuy(const std::string& currency)
{
    rt::MovieClip& clip = mPrompt.create("NotEnoughResourceSymbol");
    if (clip.hasLabel(currency)) clip.gotoAndStop(currency);
    mPrompt.addCloseButton();
    // The currency is captured by value, since the button may be tapped long after the caller's
    // string is gone.
    KVNButton& more = mPrompt.addButton("addBtn", [this, currency] {
        mPrompt.close();
        GlobalEvents::dispatchEvent(HardCurrencyStoreEvent(currency));
    });
    more.setVisible(QWBackend::configuration()->appParams().platform() != "BlackBerry");
    mPrompt.open();
}

} // namespace game
