/*
 * Runs the window in which a gloom cell is paid for and cleared. A request stores the cell and a
 * callback; open works out the costs and builds a line for each, and buying a missing item comes
 * back to open. unlock closes the window, then either sends the player to the store or calls the
 * callback, reveals the cell and later reports completion. It checks the same mCosts that open has
 * put on show.
 */
#include "game/Components/ExploreAreaComp/ExploreAreaWindow.h"

#include "game/Application/AppKernel.h"
#include "game/Backend/Items/SpecialItemsTypes.h"
#include "game/Backend/Rooms/Data/RoomData.h"
#include "game/BackendInterfaces/IInventoryManager.h"
#include "game/BackendInterfaces/IItemsManager.h"
#include "game/Components/ExploreAreaComp/ExploreAreaWindowItem.h"
#include "game/Components/RoomManagementComp/Events/OpenGloomRequestEvent.h"
#include "game/Components/RoomManagementComp/Fog/GloomManager.h"
#include "game/Components/RoomManagementComp/RoomDisplayManager.h"
#include "game/Controllers/BuyItemController.h"
#include "game/Events/HardCurrencyStoreEvent.h"
#include "game/QWBackend.h"
#include "game/UIUtilities/ModalDialogs/ModalDialogsManager.h"
#include "game/utils/GlobalEvents.h"
#include "runtime/Runtime.h"
#include "runtime/display/MovieClip.h"

#include <algorithm>

namespace game {
namespace {

constexpr double FOG_LIFTS_MS = 2500;

bool isAffordable(const ItemCount& cost)
{
    return QWBackend::inventory()->getItemCount(cost.itemId()) >= cost.itemCount();
}

} // namespace

ExploreAreaWindow::ExploreAreaWindow()
{
    GlobalEvents::addEventListener(OpenGloomRequestEvent::OPEN_GLOOM_REQUEST, this, &ExploreAreaWindow::onOpenRequest);
    mWindow.closeWithRoom();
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
    // Prices depend on how many cells have been bought, so they are worked out afresh at each
    // opening.
    for (const ExpansionCost& cost : room.currentRoomData()->getExpansionCostsForCell(mCellId))
        mCosts.push_back(ItemCount::createItemCount(cost.itemId, cost.priceAfter(room.gloom().getBoughtCellsCount())));

    rt::MovieClip& clip = mWindow.create("ExploreAreaSymbol");
    mWindow.addCloseButton();
    // Money is asked for at the end, where there is a way to get some.
    mWindow.addButton("unlockButton", [this] { unlock(); })
        .setEnabled(std::ranges::all_of(mCosts, [](const ItemCount& cost) {
            // With 500 soft currency and 3 of an item to pay, 3 of the item enable the button even
            // if just 200 of the currency are there; 2 of the item don't. Without any costs it is
            // enabled too.
            return cost.itemId() == SpecialItemsTypes::SOFT_CURRENCY || isAffordable(cost);
        }));
    // Two costs select the frame "items2", whose lines are then found as "needItem1" and
    // "needItem2".
    if (!mCosts.empty()) clip.gotoAndStop("items" + std::to_string(mCosts.size()));
    for (std::size_t i = 0; i < mCosts.size(); ++i)
        mWindow.add<ExploreAreaWindowItem>(clip.find<rt::MovieClip>("needItem" + std::to_string(i + 1)), mCosts[i],
                                           [this](const std::string& itemId, int count) { buyMissing(itemId, count); });
    mWindow.open();
}

void ExploreAreaWindow::buyMissing(const std::string& itemId, int count)
{
    // If the request is turned down, the window stays as it is.
    if (!AppKernel::buyItemController()->itemBuyRequest(*QWBackend::items()->getItemById(itemId), count)) return;
    open(); // with the new counts
}

void ExploreAreaWindow::unlock()
{
    mWindow.close();
    const auto money = std::ranges::find(mCosts, std::string(SpecialItemsTypes::SOFT_CURRENCY), &ItemCount::itemId);
    // Just the money is checked again, since the button was disabled if anything else fell short.
    // Without a money cost the search gives end() and the unlocking goes ahead.
    if (money != mCosts.end() && !isAffordable(*money))
        return GlobalEvents::dispatchEvent(HardCurrencyStoreEvent(SpecialItemsTypes::SOFT_CURRENCY));
    mOnBuyCB();
    // The player sees the fog lift first.
    AppKernel::room()->revealRoomEntity(mCellId);
    rt::runtime().loop->after(FOG_LIFTS_MS, this, [this] {
        const RoomDisplayManager& room = *AppKernel::room();
        // Asked when the delay is over, because in 2500 ms the player may have started dragging,
        // opened a dialog or changed rooms. In that case the completion window is dropped, not
        // postponed.
        const bool isBusy = room.isDraggingObject() || ModalDialogsManager::isModalActive();
        if (room.isLocalPlayerPrivateRoom() && !isBusy) showComplete();
    });
}

void ExploreAreaWindow::showComplete()
{
    mExploreCompleteWindow.create("ExploreCompleteSymbol");
    mExploreCompleteWindow.addCloseButton();
    mExploreCompleteWindow.addCloseButton("okButton");
    mExploreCompleteWindow.open();
}

} // namespace game
