/*
 * Runs three linked levels of choice: the main tabs, the sub tabs of the chosen one, and the goods
 * of the chosen sub tab. activate builds a manager for each level and has to come before showTab,
 * getObject and deactivate, which use them unchecked. After that, control runs downwards: a main
 * tab change refills the sub tabs from the store logic, and a sub tab change refills the list.
 * showTab starts this chain with a default sub tab and item, which the next main tab change uses
 * up.
 */
#include "game/Components/StoreComp/StoreWindowUI.h"

#include "game/Application/Symbols/Symbols.h"
#include "game/Backend/Items/Data/RealMoneyStoreItem.h"
#include "game/Components/RoomManagementComp/RoomDisplayManager.h"
#include "game/Components/StoreComp/StoreWindowItem.h"
#include "game/Controllers/AdsController/AdsController.h"
#include "game/Controllers/SoundController.h"
#include "game/Helpers/TutorialHelper.h"
#include "game/UIUtilities/KVNItemsPagingContainer.h"
#include "game/UIUtilities/ModalDialogs/ModalDialog.h"
#include "game/utils/GlobalEvents.h"

#include <algorithm>

namespace game {
namespace {

constexpr const char* FIRST_TAB = "BUILDING";
constexpr int SUB_TABS_GAP = 10; // pixels

} // namespace

StoreWindowUI::StoreWindowUI(IStoreWindow& logic, ModalDialog& window)
    : mWindow(window), mClip(window.mc()), mLogic(logic)
{
}

StoreWindowUI::~StoreWindowUI() = default;

void StoreWindowUI::activate(const std::string& roomType)
{
    mWindow.addCloseButton("closeBtn");
    const auto tabs = mClip->find<rt::MovieClip>("tabsContainer");
    // The frame is set before TabsManager gets the clip, so the manager starts from the tabs of
    // this room type.
    tabs->gotoAndStop(roomType == RoomDisplayManager::ROOM_TYPE_PRIVATE_LOCAL ? "private" : "normal");
    mTabs = std::make_unique<TabsManager>(tabs);
    mTabs->setTabChangeHandler([this] { onMainTabChanged(); });
    mTabs->activate();
    mSubTabs = std::make_unique<LayoutTabsManager>(mClip->find<rt::Sprite>("subTabsContainer"),
                                                   Layouts::LAYOUT_HORIZONTAL, 1, SUB_TABS_GAP);
    mSubTabs->setTabChangeHandler([this] { onSubTabChanged(); });
    mList = std::make_unique<KVNItemsPagingContainer>();
    mClip->find("itemsContainer")->setVisible(false);
}

void StoreWindowUI::showTab(const std::string& tab, const std::string& subTab, const ItemData* item)
{
    // Stored before selectTab, because the handlers of the tab change read both.
    mDefaultSubTab = subTab;
    mDefaultItem = item;
    mTabs->selectTab(tab.empty() ? FIRST_TAB : tab);
    if (TutorialHelper::isTutorialComplete()) return;
    // Locking comes after the selection, since a main tab change activates mSubTabs again and
    // would undo it.
    mTabs->deactivate();
    mSubTabs->deactivate();
}

void StoreWindowUI::onMainTabChanged()
{
    mList->deactivate();
    mClip->interactable = false;
    mSubTabs->activate(mLogic.getStoreSubCategories(mTabs->currentTab()),
                       Symbols::instance()->getSymbolName("SubtabButtonSymbol"), mDefaultSubTab);
    // Cleared only after mSubTabs->activate, as onSubTabChanged reads mDefaultItem for the first
    // sub tab. If they stayed, they would also steer the player's later choices.
    mDefaultSubTab.clear();
    mDefaultItem = nullptr;
}

void StoreWindowUI::onSubTabChanged()
{
    auto items = mLogic.getStoreItemsBySubCategory(mTabs->currentTab(), mSubTabs->currentTab());
    std::optional<ItemObject> selected;
    // An item that this sub tab doesn't sell is dropped, and the list opens without a selection.
    if (mDefaultItem && std::ranges::count(items, ItemObject(mDefaultItem)) > 0) selected = mDefaultItem;
    activateItemsContainer(std::move(items), selected);
}

void StoreWindowUI::onOffersChanged()
{
    if (isStoreItemsPresented() && mTabs->currentTab() == RealMoneyStoreItem::STORE_CATEGORY) onSubTabChanged();
}

void StoreWindowUI::activateItemsContainer(KVNItemsContainer::Items items, const std::optional<ItemObject>& selected)
{
    const auto container = mClip->find<rt::Sprite>("itemsContainer");
    // The cast holds because activate made a paging list. A subclass with another kind of list
    // must override this method too.
    static_cast<KVNItemsPagingContainer&>(*mList).activate(container, std::move(items), itemClass(), selected);
    container->setVisible(true);
    container->interactable = false;
}

KVNItemsContainer::ItemClass StoreWindowUI::itemClass()
{
    return [this] {
        // The cells keep a pointer to this window through the handler, so it must outlive them.
        return std::make_unique<StoreWindowItem>(
            [this](const ItemData& item, const StoreWindowItem& cell) { onBuy(item, cell); });
    };
}

void StoreWindowUI::onBuy(const ItemData& item, const StoreWindowItem& cell)
{
    SoundController::playSoundEffect(SoundController::SFX_OK_BTN);
    // The offer wall is no purchase: it is opened by an event and doesn't reach the store logic.
    if (item.itemId() == IStoreWindow::OFFER_WALL) return GlobalEvents::dispatch(AdsController::DISPLAY_OFFER_WALL);
    mLogic.onBuyItem(item, 1, cell);
}

rt::Owner* StoreWindowUI::getObject(const std::string& name) const
{
    for (const auto& cell : mList->activeItemsList())
        if (cell->itemData().itemId() == name) return cell->mc().get();
    return mClip->find("menuButtons." + name).get(); // of phones
}

void StoreWindowUI::deactivate()
{
    mList->deactivate();
    mSubTabs->deactivate();
    mTabs->deactivate();
}

} // namespace game
