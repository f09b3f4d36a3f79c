#include "game/Components/ExploreAreaComp/ExploreAreaWindow.h"

#include "game/Application/AppKernel.h"
#include "game/Application/Symbols/Symbols.h"
#include "game/Backend/Items/SpecialItemsTypes.h"
#include "game/Backend/Rooms/Data/RoomData.h"
#include "game/BackendInterfaces/IInventoryManager.h"
#include "game/BackendInterfaces/IItemsManager.h"
#include "game/Components/ExploreAreaComp/ExploreAreaWindowItem.h"
#include "game/Components/RoomManagementComp/Events/OpenGloomRequestEvent.h"
#include "game/Components/RoomManagementComp/GloomManager.h"
#include "game/Components/RoomManagementComp/RoomDisplayManager.h"
#include "game/Controllers/BuyItemController.h"
#include "game/Events/HardCurrencyStoreEvent.h"
#include "game/QWBackend.h"
#include "game/UIUtilities/KVNButton.h"
#include "game/UIUtilities/ModalDialogs/ModalDialogsManager.h"
#include "game/utils/GlobalEvents.h"
#include "runtime/Runtime.h"
#include "runtime/display/MovieClip.h"

#include <algorithm>

namespace game {
namespace {

bool isAffordable(const ItemCount& cost)
{
    return QWBackend::inventory()->getItemCount(cost.itemId()) >= cost.itemCount();
}

// Buttons close their own windows, and need themselves until they return.
template <class T>
void dropLater(std::vector<std::unique_ptr<T>>& things)
{
    rt::runtime().loop->post([kept = std::make_shared<std::vector<std::unique_ptr<T>>>(std::move(things))] {});
    things.clear();
}

std::unique_ptr<KVNButton> makeButton(const rt::MovieClip& window, const char* name, std::function<void()> action)
{
    auto button = std::make_unique<KVNButton>(window.find<rt::MovieClip>(name));
    button->setClickHandler([action = std::move(action)](rt::MouseEvent&) { action(); });
    return button;
}

} // namespace

ExploreAreaWindow::ExploreAreaWindow()
{
    GlobalEvents::addEventListener(OpenGloomRequestEvent::OPEN_GLOOM_REQUEST, this, &ExploreAreaWindow::onOpenRequest);
}

ExploreAreaWindow::~ExploreAreaWindow() = default;

void ExploreAreaWindow::onOpenRequest(OpenGloomRequestEvent& event)
{
    mCellId = event.cellId;
    mOnBuyCB = event.onBuy;
    open();
}

void ExploreAreaWindow::open()
{
    const RoomDisplayManager& room = *AppKernel::room();
    mCosts.clear();
    for (const ExpansionCost& cost : room.currentRoomData()->getExpansionCostsForCell(mCellId))
        mCosts.push_back(ItemCount::createItemCount(cost.itemId, cost.priceAfter(room.gloom().getBoughtCellsCount())));

    mUIComponent = Symbols::getSymbol("ExploreAreaSymbol");
    mButtons.push_back(makeButton(*mUIComponent, "closeButton", [this] { close(); }));
    mButtons.push_back(makeButton(*mUIComponent, "unlockButton", [this] { unlock(); }));
    // Money is asked for at the end, where there is a way to get some.
    mButtons.back()->setEnabled(std::ranges::all_of(mCosts, [](const ItemCount& cost) {
        return cost.itemId() == SpecialItemsTypes::SOFT_CURRENCY || isAffordable(cost);
    }));
    if (!mCosts.empty()) mUIComponent->gotoAndStop("items" + std::to_string(mCosts.size()));
    for (std::size_t i = 0; i < mCosts.size(); ++i)
        mCostItems.push_back(std::make_unique<ExploreAreaWindowItem>(
            mUIComponent->find<rt::MovieClip>("needItem" + std::to_string(i + 1)), mCosts[i],
            [this](const std::string& itemId, int count) { buyMissing(itemId, count); }));
    ModalDialogsManager::addModalWindow(mUIComponent, true, [this] { close(); });
}

void ExploreAreaWindow::buyMissing(const std::string& itemId, int count)
{
    if (!AppKernel::buyItemController()->itemBuyRequest(*QWBackend::items()->getItemById(itemId), count)) return;
    close();
    open(); // with the new counts
}

void ExploreAreaWindow::unlock()
{
    close();
    const auto money = std::ranges::find(mCosts, std::string(SpecialItemsTypes::SOFT_CURRENCY), &ItemCount::itemId);
    if (money != mCosts.end() && !isAffordable(*money))
        return GlobalEvents::dispatchEvent(HardCurrencyStoreEvent(SpecialItemsTypes::SOFT_CURRENCY));
    mOnBuyCB();
    showComplete();
}

void ExploreAreaWindow::close()
{
    if (!mUIComponent) return;
    ModalDialogsManager::removeModalWindow(std::exchange(mUIComponent, nullptr));
    dropLater(mButtons);
    dropLater(mCostItems);
}

void ExploreAreaWindow::showComplete()
{
    mExploreCompleteWindow = Symbols::getSymbol("ExploreCompleteSymbol");
    for (const char* name : {"closeButton", "okButton"})
        mButtons.push_back(makeButton(*mExploreCompleteWindow, name, [this] { closeComplete(); }));
    ModalDialogsManager::addModalWindow(mExploreCompleteWindow, true, [this] { closeComplete(); });
}

void ExploreAreaWindow::closeComplete()
{
    if (!mExploreCompleteWindow) return;
    ModalDialogsManager::removeModalWindow(std::exchange(mExploreCompleteWindow, nullptr));
    dropLater(mButtons);
}

} // namespace game
