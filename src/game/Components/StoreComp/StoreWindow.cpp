/*
 * Sorts the sellable catalogue by type and category at the first opening and serves it to a view,
 * which asks back here for tabs, items and purchases. Events and direct calls meet in
 * openStoreWindow, which creates the view or moves the existing one to another tab. Lists are put
 * together anew at each query, because they depend on the current room and on the offer wall. A
 * purchase leaves as a purchase event, as a placement event or through the buy controller. mView
 * tells whether there is a view to talk to, and closing resets it.
 */
#include "game/Components/StoreComp/StoreWindow.h"

#include "game/Application/AppKernel.h"
#include "game/Application/StringTable.h"
#include "game/Application/StringsTranslator.h"
#include "game/Backend/Configuration/ConfigurationManager.h"
#include "game/Backend/Items/Data/ItemTile.h"
#include "game/Backend/Items/Data/RealMoneyStoreItem.h"
#include "game/Backend/Items/Data/WorldItemData.h"
#include "game/Backend/ItemsStorage/PrivateRoomItemsStorage.h"
#include "game/BackendInterfaces/IAuthenticationManager.h"
#include "game/BackendInterfaces/IItemsManager.h"
#include "game/BackendInterfaces/IMetricsManager.h"
#include "game/Components/HUDComp/IHUDPublic.h"
#include "game/Components/RoomManagementComp/RoomDisplayManager.h"
#include "game/Components/StoreComp/StoreWindowItem.h"
#include "game/Components/StoreComp/StoreWindowUIPhone.h"
#include "game/Controllers/AdsController/AdsController.h"
#include "game/Controllers/BuyItemController.h"
#include "game/Events/HardCurrencyStoreEvent.h"
#include "game/Events/IncentivizedVideoAvailabilityEvent.h"
#include "game/Events/PurchaseRequestEvent.h"
#include "game/Events/RequestPlacePrivateRoomObjectEvent.h"
#include "game/Events/WindowOpenEvent.h"
#include "game/Helpers/StoreHelper.h"
#include "game/QWBackend.h"
#include "game/utils/GlobalEvents.h"
#include "runtime/Runtime.h"
#include "runtime/data/Text.h"

#include <algorithm>
#include <array>

namespace game {
namespace {

constexpr const char* BUILDINGS = "BUILDING";
constexpr const char* DECORATIONS = "DECORATIONS";
constexpr const char* EXCLUSIVE = "EXCLUSIVE";
constexpr const char* SPECIAL = "SPECIAL";
constexpr const char* ONE_PER_ROOM = "Holograph_Globe";

bool isPrivateRoomType(const std::string& type) { return type == BUILDINGS || type == DECORATIONS || type == SPECIAL; }

using Order = int (*)(const ItemData&, const ItemData&);
Order orderOf(const std::string& type)
{
    // A null result means no sorting: such types keep the order of the catalogue.
    if (isPrivateRoomType(type) || type == EXCLUSIVE) return StoreHelper::sortBuildings;
    return type == RealMoneyStoreItem::STORE_CATEGORY ? StoreHelper::sortByPrice : nullptr;
}

// How many of a building there may be when no more of it fits; else 0.
int capReached(const ItemData& item)
{
    const RoomDisplayManager& room = *AppKernel::room();
    const bool isPresent = room.isBuildingInRoom(item.itemId());
    // Resource buildings and the globe are limited to one by their presence alone, before the
    // configured cap is looked at.
    if (isPresent && (rt::lowerCase(item.category()) == "resource" || item.itemId() == ONE_PER_ROOM)) return 1;
    const int stored = static_cast<int>(QWBackend::privateRoomItemsStorage()->getItemCount(item.itemId()));
    const int cap = item.getRoomCap(1);
    // Stored pieces count like placed ones. With a cap of 3, two in the room and one stored make 3
    // <= 3, so 3 is returned for the refusal text; with one in the room and one stored the result
    // is 0 and placing may go on.
    return cap <= room.getObjectsCountByType(item.itemId()) + stored ? cap : 0;
}

} // namespace

StoreWindow::StoreWindow()
{
    GlobalEvents::addEventListener(WindowOpenEvent::ON_STORE_WINDOW_OPEN, this, &StoreWindow::onStoreWindowOpen);
    GlobalEvents::addEventListener(IncentivizedVideoAvailabilityEvent::TYPE, this, &StoreWindow::onOffersChanged);
    if (ConfigurationManager::isIPhone())
        GlobalEvents::addEventListener(HardCurrencyStoreEvent::ON_BUY_HARDCURRENCY_ITEM_REQUEST, this,
                                       &StoreWindow::onCurrencyRequest);
}

StoreWindow::~StoreWindow() = default;

void StoreWindow::onOffersChanged(IncentivizedVideoAvailabilityEvent& event)
{
    if (event.resource() != AdsController::OFFER_WALL) return;
    rt::runtime().loop->post(this, [this] { // the tapped cell may have brought this about
        // The window may have been closed between the post and this call, so the view is checked
        // here and not before posting.
        if (mView) mView->onOffersChanged();
    });
}

// --- the window

void StoreWindow::onStoreWindowOpen(WindowOpenEvent& event)
{
    // A plain open request leaves an open store on its present tab, whereas a currency request
    // goes straight to openStoreWindow and switches the tab.
    if (!isOpen()) openStoreWindow(event.args.asText());
}

void StoreWindow::onCurrencyRequest(HardCurrencyStoreEvent& event)
{
    openStoreWindow("", RealMoneyStoreItem::STORE_CATEGORY, event.itemId);
}

void StoreWindow::openStoreWindow(const std::string& defaultItem, const std::string& defaultCat,
                                  const std::string& defaultSubCat)
{
    // Emptiness is the sign that the index has not been built. Once filled it is kept, so later
    // changes in the list of available items do not show up in it.
    if (mStoreHash.empty()) buildStoreHash();
    const ItemData* item = QWBackend::items()->getItemById(defaultItem);
    // A known item decides the tab by its own type; defaultCat counts only when no item was found.
    const std::string type = item ? item->type() : defaultCat;
    // With a view in place no second window is made: it just moves to the wanted tab and item.
    if (mView) return mView->showTab(type, defaultSubCat, item);

    mWindow.create("StoreWindowSymbol");
    // The window makes the view and hands back a reference; mView merely points to it and has to
    // be cleared when the window closes.
    mView = ConfigurationManager::isIPhone() ? &mWindow.add<StoreWindowUIPhone>(*this, mWindow)
                                             : &mWindow.add<StoreWindowUI>(*this, mWindow);
    mWindow.onClosed([this] { onClosed(); });
    mView->activate(AppKernel::room()->roomType());
    mWindow.open();
    mView->showTab(type, defaultSubCat, item);
    AppKernel::hud()->addCurrencyBarOnTopLayer(*mWindow.mc());
}

void StoreWindow::onClosed()
{
    // mView is null before deactivate runs, so whatever calls back into the store during it
    // already finds no view.
    std::exchange(mView, nullptr)->deactivate();
    AppKernel::hud()->removeCurrencyBarFromTopLayer();
}

bool StoreWindow::isStoreItemsPresented() const { return mView && mView->isStoreItemsPresented(); }

rt::Owner* StoreWindow::getObject(const std::string& name)
{
    // Without a view there are neither cells nor a window clip to hand out.
    if (!mView) return nullptr;
    return name == "storeWindow" ? mWindow.mc().get() : mView->getObject(name);
}

// --- what there is

void StoreWindow::buildStoreHash()
{
    for (const ItemData* item : QWBackend::items()->getAvailableItems()) {
        if (!item->isItemSellable()) continue;
        auto& categories = mStoreHash[item->type()];
        // Categories sit in a vector searched by id, which keeps them in the order in which the
        // catalogue first mentions them; the tabs later appear in that order.
        auto category = std::ranges::find(categories, item->category(), &Category::id);
        // A new category goes by its id until an item brings a display name. Inserting at the end
        // returns the new element's iterator, which the following lines go on using.
        if (category == categories.end())
            category = categories.insert(category, {item->category(), item->category(), {}});
        // The last item with a non-empty name wins; items without one don't wipe out a name found
        // earlier.
        if (!item->categoryDisplayName().empty()) category->displayName = item->categoryDisplayName();
        // Just the pointer is stored, so the catalogue's items must stay alive as long as this
        // index is used.
        category->items.push_back(item);
    }
}

const std::vector<StoreWindow::Category>& StoreWindow::categoriesOf(const std::string& type) const
{
    // The result is a reference, so an unknown type needs an empty list that outlives the call.
    static const std::vector<Category> none;
    const auto found = mStoreHash.find(type);
    return found == mStoreHash.end() ? none : found->second;
}

KVNItemsContainer::Items StoreWindow::getStoreItemsBySubCategory(const std::string& catId,
                                                                 const std::string& subCatId) const
{
    // Buildings, decorations and specials can be put down at home only, so elsewhere these types
    // have nothing to show.
    if (isPrivateRoomType(catId) && !AppKernel::room()->isLocalPlayerPrivateRoom()) return {};
    std::vector<const ItemData*> items;
    for (const Category& category : categoriesOf(catId))
        if (subCatId == ALL || subCatId == category.id)
            items.insert(items.end(), category.items.begin(), category.items.end());
    // The product that leads to offers is dropped while none are available; this affects the
    // copied list, not the index, so it can return at the next query.
    if (!AppKernel::adsController()->isPromotionAvailible(AdsController::OFFER_WALL))
        std::erase_if(items, [](const ItemData* item) { return item->itemId() == OFFER_WALL; });
    // The order functions answer with a negative number when the first item comes earlier. The
    // stable sort leaves items that compare equal in catalogue order, so the cells don't change
    // places between two queries.
    if (const Order order = orderOf(catId))
        std::ranges::stable_sort(items, [order](const auto* a, const auto* b) { return order(*a, *b) < 0; });
    return {items.begin(), items.end()};
}

std::vector<LayoutTabsManager::Tab> StoreWindow::getStoreSubCategories(const std::string& catId) const
{
    const bool isHome = AppKernel::room()->isLocalPlayerPrivateRoom();
    std::vector<LayoutTabsManager::Tab> tabs;
    // The test goes by category id and not by catId: away from home a category is hidden under
    // another type too if one of the private room types has the same id.
    for (const Category& category : categoriesOf(catId))
        if (isHome || !isForPrivateRoomOnly(category.id)) tabs.push_back({category.id, category.displayName});
    // The tab for everything is added from two categories on: two give three tabs, while a single
    // one would merely be shown twice.
    if (tabs.size() > 1) tabs.insert(tabs.begin(), {ALL, StringsTranslator::getString(StringTable::ALL)});
    return tabs;
}

bool StoreWindow::isForPrivateRoomOnly(const std::string& categoryId) const
{
    return std::ranges::any_of(std::array{BUILDINGS, DECORATIONS, SPECIAL}, [&](const char* type) {
        const auto& categories = categoriesOf(type);
        return std::ranges::find(categories, categoryId, &Category::id) != categories.end();
    });
}

// --- buying

void StoreWindow::onBuyItem(const ItemData& item, int count, const StoreWindowItem& cell)
{
    const std::string& itemId = item.itemId();
    if (const auto* product = dynamic_cast<const RealMoneyStoreItem*>(&item)) {
        // Fullness is checked before the purchase request goes out, so that no real money is asked
        // for goods that can't be taken in.
        if (BuyItemController::refuseIfFull(product->category(), product->rewardCount())) return;
        return GlobalEvents::dispatchEvent(PurchaseRequestEvent(itemId, count));
    }
    if (dynamic_cast<const WorldItemData*>(&item) || dynamic_cast<const ItemTile*>(&item)) {
        // A cap other than 0 is a refusal: the tapped cell shows it and the store stays open.
        // Otherwise the store closes to make way for the placement, and nothing is charged on this
        // path.
        if (const int cap = capReached(item)) return cell.displayCantPlaceMoreOfSameType(cap);
        mWindow.close();
        return GlobalEvents::dispatchEvent(RequestPlacePrivateRoomObjectEvent(itemId, false));
    }
    // A refused purchase ends here, so neither the metrics nor the cell's animation report
    // something that was not bought.
    if (!AppKernel::buyItemController()->itemBuyRequest(item, count)) return;
    QWBackend::metrics()->sendEngagementMetrics(EngagementCatergoris::STORE, QWBackend::authentication()->getUsername(),
                                                MetricsStoreActionTypes::BUY_ITEM, itemId,
                                                RoomDisplayManager::currentRoom());
    cell.playBuyIndication(itemId, count);
}

} // namespace game
