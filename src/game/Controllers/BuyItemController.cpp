#include "game/Controllers/BuyItemController.h"

#include "game/Application/AppKernel.h"
#include "game/Application/StringTable.h"
#include "game/Application/StringsTranslator.h"
#include "game/Application/Symbols/Symbols.h"
#include "game/Backend/Items/Data/ItemData.h"
#include "game/Backend/Items/SpecialItemsTypes.h"
#include "game/Backend/Store/StoreManager.h"
#include "game/BackendInterfaces/IInventoryManager.h"
#include "game/Components/RoomManagementComp/RoomDisplayManager.h"
#include "game/Events/AnimationRequestEvent.h"
#include "game/Events/HardCurrencyStoreEvent.h"
#include "game/QWBackend.h"
#include "game/UIUtilities/KVNButton.h"
#include "game/UIUtilities/ModalDialogs/ModalDialogsManager.h"
#include "game/utils/GlobalEvents.h"
#include "runtime/Runtime.h"
#include "runtime/display/MovieClip.h"
#include "runtime/display/Stage.h"

namespace game {

BuyItemController::BuyItemController() = default;
BuyItemController::~BuyItemController() = default;

bool BuyItemController::itemBuyRequest(const ItemData& item, int count)
{
    if (!item.isItemSellable() && !item.price().contains(SpecialItemsTypes::HARD_CURRENCY)) return true;
    for (const ItemCount& cost : StoreManager::costOf(item, count)) {
        if (QWBackend::inventory()->getItemCount(cost.itemId()) >= cost.itemCount()) continue;
        if (SpecialItemsTypes::isSpecialItem(cost.itemId())) {
            NotEnoughResourceBuy(cost.itemId());
        } else {
            LoseReceiveData message;
            message.failureText = StringsTranslator::getString(StringTable::CANNOT_BUY_NOT_ENOUGH_RESOURCE);
            GlobalEvents::dispatchEvent(AnimationRequestEvent(AnimationsTypes::LOSE_RECEIVE_ANIMATION, nullptr, "",
                                                              rt::runtime().stage->pointer(), std::move(message)));
        }
        return false;
    }
    QWBackend::store()->requestBuyItem(item.itemId(), count);
    return true;
}

void BuyItemController::NotEnoughResourceBuy(const std::string& currency)
{
    close();
    mPrompt = Symbols::getSymbol("NotEnoughResourceSymbol", true);
    if (mPrompt->hasLabel(currency)) mPrompt->gotoAndStop(currency);
    const auto addButton = [this](const char* name, std::function<void()> action) {
        mButtons.push_back(std::make_unique<KVNButton>(mPrompt->find<rt::MovieClip>(name)));
        mButtons.back()->setClickHandler([action = std::move(action)](rt::MouseEvent&) { action(); });
    };
    addButton("closeButton", [this] { close(); });
    addButton("addBtn", [this, currency] {
        close();
        GlobalEvents::dispatchEvent(HardCurrencyStoreEvent(currency));
    });
    ModalDialogsManager::addModalWindow(mPrompt, true, [this] { close(); });
}

void BuyItemController::close()
{
    if (!mPrompt) return;
    ModalDialogsManager::removeModalWindow(std::exchange(mPrompt, nullptr));
    // The button that was pressed needs itself until it returns.
    rt::runtime().loop->post(
        [kept = std::make_shared<std::vector<std::unique_ptr<KVNButton>>>(std::exchange(mButtons, {}))] {});
}

} // namespace game
