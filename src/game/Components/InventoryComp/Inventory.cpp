/*
 * Lists what the player owns by category and lets him use, place or sell it. A request builds the
 * window in one of two layouts, pages or a scrolling list for phones, which the rest reaches
 * through the same two pointers, mTabs and mList. Each tab change collects the rows anew and gives
 * them to the list, whose cells call back into this class. After an item is used or sold,
 * countChanged() brings the visible list up to date. Both pointers are null once the window has
 * closed, and code that may run later has to check for that.
 */
#include "game/Components/InventoryComp/Inventory.h"

#include "game/Application/AppKernel.h"
#include "game/Application/StringTable.h"
#include "game/Application/StringsTranslator.h"
#include "game/Application/Symbols/Symbols.h"
#include "game/Backend/Configuration/ConfigurationManager.h"
#include "game/Backend/Items/Data/ItemBuilding.h"
#include "game/Backend/Items/Data/ItemEquipment.h"
#include "game/Backend/Items/SpecialItemsTypes.h"
#include "game/Backend/ItemsStorage/PrivateRoomItemsStorage.h"
#include "game/BackendInterfaces/IInteractionManager.h"
#include "game/BackendInterfaces/IInventoryManager.h"
#include "game/BackendInterfaces/IItemsManager.h"
#include "game/BackendInterfaces/IOwnedItem.h"
#include "game/Components/HUDComp/FullScreenWindow.h"
#include "game/Components/HUDComp/IHUDPublic.h"
#include "game/Components/InventoryComp/InventoryItem.h"
#include "game/Components/ItemBalanceComp/ItemBalance.h"
#include "game/Components/RoomManagementComp/RoomDisplayManager.h"
#include "game/Controllers/BuyItemController.h"
#include "game/Controllers/ConfirmationWindowController.h"
#include "game/Events/AnimationRequestEvent.h"
#include "game/Events/RequestPlacePrivateRoomObjectEvent.h"
#include "game/Events/WindowOpenEvent.h"
#include "game/QWBackend.h"
#include "game/UIUtilities/KVNItemsPagingContainer.h"
#include "game/UIUtilities/KVNItemsScrollingContainer.h"
#include "game/UIUtilities/MenuTabLayoutManager.h"
#include "game/UIUtilities/Utilities.h"
#include "game/utils/GlobalEvents.h"
#include "runtime/Runtime.h"
#include "runtime/data/Text.h"
#include "runtime/display/Stage.h"
#include "runtime/display/TextField.h"

#include <algorithm>
#include <cmath>

namespace game {
namespace {

constexpr const char* DEFAULT_TAB = "CONSUMABLES";
constexpr const char* STORAGE_TAB = "STORAGETab";
constexpr int PHONE_ROWS = 2;
constexpr int SLOTS_FOR_SCROLL = 11, SLOTS_FOR_SCROLL_IPHONE4 = 9;
constexpr double SOLD_FOR = 0.5; // of the price
constexpr rt::Point SALE_PLACE = {500, 500};

// "STORAGE" is the category "Storage".
std::string categoryOf(const std::string& tab) { return tab.substr(0, 1) + rt::lowerCase(tab.substr(1)); }

// Only shows the exchange; the amounts themselves are changed elsewhere.
void showExchange(rt::Point place, std::vector<ItemCount> lose, std::vector<ItemCount> receive)
{
    GlobalEvents::dispatchEvent(AnimationRequestEvent(place, {.lose = std::move(lose), .receive = std::move(receive)}));
}

} // namespace

Inventory::Inventory()
{
    GlobalEvents::addEventListener(WindowOpenEvent::ON_INVENTORY_WINDOW_OPEN, this, &Inventory::onOpenRequest);
}

void Inventory::onOpenRequest(WindowOpenEvent& event)
{
    mWindow.create("InventorySymbol");
    ConfigurationManager::isIPhone() ? makePhoneWindow() : makeWindow();
    mTabs->activate();
    // Follows whether the player is in a private room at the moment of opening; it isn't updated
    // while the window stays open.
    mTabs->setTabButtonState(STORAGE_TAB, AppKernel::room()->inPrivateRoom());
    mWindow.onClosed([this] {
        // The pointers are cleared because the list and tabs belong to the window; countChanged()
        // relies on a null mList to see that it is gone.
        std::exchange(mList, nullptr)->deactivate();
        std::exchange(mTabs, nullptr)->deactivate();
        AppKernel::hud()->removeCurrencyBarFromTopLayer();
    });
    mWindow.open();
    const std::string tab = event.args["cat"].asText();
    if (ConfigurationManager::isIPhone()) {
        mWindow.add<FullScreenWindow>(mWindow.mc());
        mTabs->setTabChangeHandler([this] { showTab(); });
        if (!tab.empty()) mTabs->selectTab(tab); // otherwise it starts with the menu
        return;
    }
    AppKernel::hud()->addCurrencyBarOnTopLayer(*mWindow.mc());
    // The requested item matters for the first selection only. The handler is replaced right after
    // it, or later tab changes would go on looking for that item.
    mTabs->setTabChangeHandler([this, item = event.args["itemId"].asText()] { showTab(item); });
    mTabs->selectTab(tab.empty() ? DEFAULT_TAB : tab);
    mTabs->setTabChangeHandler([this] { showTab(); });
}

void Inventory::makeWindow()
{
    mWindow.addCloseButton("closeBtn");
    mTabs = &mWindow.add<TabsManager>(mWindow.mc()->find<rt::Sprite>("tabsContainer"));
    mList = &mWindow.add<KVNItemsPagingContainer>();
}

void Inventory::makePhoneWindow()
{
    const auto& clip = mWindow.mc();
    mWindow.addCloseButton("rightLayer.closeBtn");
    const auto menu = clip->find<rt::Sprite>("menuButtons");
    MenuTabLayoutManager::Components content{clip->find("leftLayer")};
    for (const auto& [bar, item] : {std::pair{"softCurrencyBar", SpecialItemsTypes::SOFT_CURRENCY},
                                    std::pair{"hardCurrencyBar", SpecialItemsTypes::HARD_CURRENCY}}) {
        const auto symbol = clip->find<rt::MovieClip>(bar);
        // Phones show the two balances inside the window, while the other layout borrows the
        // currency bar of the HUD.
        mWindow.add<ItemBalance>(symbol, item);
        // Balances count as content, together with the left layer, and not as part of the menu.
        content.push_back(symbol);
    }
    auto& tabs = mWindow.add<MenuTabLayoutManager>(clip, clip->find<rt::MovieClip>("leftLayer.backBtn"), menu,
                                                   MenuTabLayoutManager::Components{menu}, std::move(content));
    // Going back to the menu empties the list; choosing a tab there fills it again through
    // showTab().
    tabs.setBackButtonHandler([this] { mList->deactivate(); });
    mTabs = &tabs;

    auto& list = mWindow.add<KVNItemsScrollingContainer>();
    list.setMinimuItemsForScroll(ConfigurationManager::device() == "iphone4" ? SLOTS_FOR_SCROLL_IPHONE4
                                                                             : SLOTS_FOR_SCROLL);
    list.setBackground(clip->find("background3D"));
    list.setAutoScaleBackground(true);
    mList = &list;
}

// --- the list

InventoryController::Rows Inventory::rowsOf(const std::string& tab) const
{
    // Tab names are in capitals and categories are not: "CONSUMABLES" asks for "Consumables".
    const std::string category = categoryOf(tab);
    InventoryController::Rows rows = AppKernel::inventory()->getItemsPerCategory(category);
    if (category == InventoryController::STORAGE)
        for (const auto& stored : QWBackend::privateRoomItemsStorage()->getOwnedItems())
            if (const auto* item = dynamic_cast<ItemBuilding*>(QWBackend::items()->getItemById(stored->itemId())))
                rows.push_back({item, stored->itemCount()});
    std::erase_if(rows, [](const InventoryItemData& row) { return row.itemCount == 0; });
    // Sorted by the name the player sees, so the order depends on the language.
    std::ranges::sort(rows, {}, [](const InventoryItemData& row) { return row.itemInfo->displayName(); });
    return rows;
}

void Inventory::showTab(const std::string& firstItem)
{
    // The items point into mRows, so the old list has to be put down before the rows are replaced.
    // For the same reason mRows is a member and not a local.
    mList->deactivate();
    mRows = rowsOf(mTabs->currentTab());
    KVNItemsContainer::Items items;
    std::optional<ItemObject> first;
    for (const InventoryItemData& row : mRows) {
        items.emplace_back(&row);
        // Stays unset when the tab has no such item; the pages are then activated without a first
        // one.
        if (row.itemId() == firstItem) first = items.back();
    }
    if (auto* pages = dynamic_cast<KVNItemsPagingContainer*>(mList))
        return pages->activate(mWindow.mc()->find<rt::Sprite>("itemsContainer"), items, itemCell(), first);
    // The cast holds because the two layouts create no other kind of list.
    auto& list = static_cast<KVNItemsScrollingContainer&>(*mList);
    // This list gets no first item; it is put back to its start instead.
    list.activate(mWindow.mc()->find<rt::Sprite>("leftLayer.itemsContainer"), items, itemCell(), {}, true, PHONE_ROWS);
    list.resetPosition();
}

KVNItemsContainer::ItemClass Inventory::itemCell()
{
    return [this] {
        return std::make_unique<InventoryItem>(InventoryItem::Actions{
            .use = [this](const ItemData& item) { useItem(item); },
            .place = [this](const ItemData& building) { placeBuilding(building); },
            .sell = [this](const ItemData& building) { askToSell(building); },
        });
    };
}

void Inventory::countChanged(const std::string& itemId, unsigned count)
{
    // A sale is confirmed in a window of its own, and by then the inventory may be closed.
    if (!mList) return;
    // Nothing is left of the item, so its row has to go and the tab is built anew. Otherwise just
    // the matching cells change, and the list keeps its place.
    if (count == 0) return showTab();
    for (const auto& cell : mList->activeItemsList())
        if (cell->itemData().itemId() == itemId) static_cast<InventoryItem&>(*cell).setCount(count);
}

// --- what can be done with things

void Inventory::useItem(const ItemData& item)
{
    // Asked before the item is used, since using it may change what it would give.
    std::vector<ItemCount> gains = QWBackend::interactions()->gainsOf(item.itemId());
    if (!QWBackend::interactions()->useConsumable(item.itemId())) {
        // A refused use is explained by the first reward that the player has no room for. Callers
        // have to pass equipment here, as the cast isn't checked.
        for (const ItemCount& reward : static_cast<const ItemEquipment&>(item).rewards())
            if (BuyItemController::refuseIfFull(reward.itemId())) return;
        return;
    }
    showExchange(rt::runtime().stage->pointer(), {ItemCount::createItemCount(item.itemId(), 1)}, std::move(gains));
    countChanged(item.itemId(), QWBackend::inventory()->getItemCount(item.itemId()));
}

void Inventory::placeBuilding(const ItemData& building)
{
    // The window makes way for the room first. The building is still read afterwards, so it must
    // not belong to the window.
    mWindow.close();
    GlobalEvents::dispatchEvent(RequestPlacePrivateRoomObjectEvent(building.itemId(), true));
}

void Inventory::askToSell(const ItemData& building)
{
    const auto question = Symbols::getSymbol("sellconfirmationSymbol");
    Utilities::showText(
        *question, "buildingName",
        StringsTranslator::getString(StringTable::SELL_BUILDING_CONFIRM, {{"BUILDING_NAME", building.displayName()}}));
    // The building is captured by reference and has to live until the player answers.
    AppKernel::confirmationWindow()->confirm(question, [this, &building] { sell(building); });
}

// The server pays.
void Inventory::sell(const ItemData& building)
{
    const std::string objectId = QWBackend::privateRoomItemsStorage()->removeItem(building.itemId());
    // An empty id means that nothing was taken from storage, so no sale is sent and no income
    // shown.
    if (objectId.empty()) return;
    QWBackend::interactions()->sellPrivateRoomObject(objectId, RoomDisplayManager::currentRoom(), building.itemId());
    std::vector<ItemCount> income;
    for (const auto& [currency, price] : building.price())
        if (const double half = std::floor(price.itemCount() * SOLD_FOR); half > 0)
            income.push_back(ItemCount::createItemCount(currency, half));
    showExchange(SALE_PLACE, {}, std::move(income));
    // Read after the removal, so selling the last one gives 0 and its row disappears.
    countChanged(building.itemId(), QWBackend::privateRoomItemsStorage()->getItemCount(building.itemId()));
}

} // namespace game
