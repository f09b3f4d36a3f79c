/*
 * Opens a window with a workshop's recipes when the crafting event arrives, and turns what the
 * player does in a cell into a purchase, a visit to the currency store or the start of a recipe.
 * onWindowOpen() keeps the callback that came with the event until startMining() calls it with the
 * id of the recipe. The list is added to the window; mList only points at it, and is cleared when
 * the window closes.
 */
#include "game/Components/MiningWindowComp/CraftingWindow.h"

#include "game/Application/AppKernel.h"
#include "game/Backend/Configuration/ConfigurationManager.h"
#include "game/Backend/Items/Data/ItemBuilding.h"
#include "game/Backend/Items/SpecialItemsTypes.h"
#include "game/Backend/LootTables/LootTablesManager.h"
#include "game/BackendInterfaces/IAuthenticationManager.h"
#include "game/BackendInterfaces/IQuestsManager.h"
#include "game/Components/HUDComp/FullScreenWindow.h"
#include "game/Components/HUDComp/IHUDPublic.h"
#include "game/Components/MiningWindowComp/CraftingWindowItem.h"
#include "game/Controllers/BuyItemController.h"
#include "game/Events/HardCurrencyStoreEvent.h"
#include "game/QWBackend.h"
#include "game/UIUtilities/KVNItemsPagingContainer.h"
#include "game/UIUtilities/KVNItemsScrollingContainer.h"
#include "game/UIUtilities/Utilities.h"
#include "game/utils/GlobalEvents.h"
#include "runtime/display/MovieClip.h"
#include "runtime/display/TextField.h"

#include <algorithm>

namespace game {
namespace {

constexpr int RECIPES_FOR_SCROLL = 4;

// The recipe of the community quest stays hidden until the quest is under way.
KVNItemsContainer::Items recipesOf(const ItemBuilding& building)
{
    // A negative progress stands for a quest that is not yet under way. While hidden is empty,
    // every recipe is listed.
    const std::string hidden =
        QWBackend::quests()->communityQuestProgress() < 0 ? QWBackend::quests()->communityQuestItemId() : "";
    KVNItemsContainer::Items recipes;
    // The entries are made from the address of each option, so the options have to outlive the
    // list.
    for (const MiningOption& option : building.miningOptions())
        if (hidden.empty() || option.miningId() != hidden) recipes.emplace_back(&option);
    return recipes;
}

// Whoever makes something for the community has to be reachable.
bool needsEmail(const MiningOption& recipe)
{
    const std::string wanted = QWBackend::quests()->communityQuestItemId();
    // Without a wanted item, or with a valid address, the answer is no and the loot isn't looked
    // at.
    if (wanted.empty() || Utilities::emailValidation(QWBackend::authentication()->email())) return false;
    const LootTableData* loot = QWBackend::lootTables()->getLootTable(recipe.lootTable());
    // The wanted item may be anywhere among the loot, not just in first place; a missing loot
    // table means no.
    return loot && std::ranges::count(loot->lootItems(), wanted, &LootTableItemData::itemId) > 0;
}

} // namespace

CraftingWindow::CraftingWindow()
{
    GlobalEvents::addEventListener(WindowOpenEvent::ON_CRAFTING_WINDOW_OPEN, this, &CraftingWindow::onWindowOpen);
    mWindow.closeWithRoom();
}

void CraftingWindow::onWindowOpen(CraftingWindowOpenEvent& event)
{
    const bool isPhone = ConfigurationManager::isIPhone();
    const rt::MovieClip& clip = mWindow.create("CraftingWindowSymbol");
    mRequestStartCrafting = event.requestStartCrafting;
    mWindow.addCloseButton(isPhone ? "rightLayer.closeBtn" : "closeBtn");
    Utilities::fitTextToField(Utilities::textField(clip, "buildingName"), event.itemData->displayName());

    mWindow.onClosed([this] {
        // mList is cleared before the list is deactivated, so buyItem() can't reach a list that is
        // on its way out.
        if (mList) std::exchange(mList, nullptr)->deactivate();
        AppKernel::hud()->removeCurrencyBarFromTopLayer();
    });
    mWindow.open();
    if (isPhone) mWindow.add<FullScreenWindow>(mWindow.mc());
    AppKernel::hud()->addCurrencyBarOnTopLayer(*mWindow.mc());

    const KVNItemsContainer::Items recipes = recipesOf(*event.itemData);
    // The event may name the recipe to start at; a name that isn't listed leaves first without a
    // value.
    const auto first = std::ranges::find(recipes, event.args.asText(), &ItemObject::itemId);
    clip.find("itemsContainer")->setVisible(!recipes.empty());
    if (!recipes.empty()) showList(recipes, first == recipes.end() ? std::nullopt : std::optional(*first));
}

// Both kinds of list get the same container, cells and first recipe; the phone scrolls, other
// devices turn pages.
void CraftingWindow::showList(const KVNItemsContainer::Items& recipes, const std::optional<ItemObject>& first)
{
    const auto container = mWindow.mc()->find<rt::Sprite>("itemsContainer");
    if (ConfigurationManager::isIPhone()) {
        auto& list = mWindow.add<KVNItemsScrollingContainer>();
        list.setMinimuItemsForScroll(RECIPES_FOR_SCROLL);
        list.setBackground(mWindow.mc()->find("background3D"));
        list.setAutoScaleBackground(true);
        list.activate(container, recipes, recipeCell(), first, false);
        mList = &list;
    } else {
        auto& list = mWindow.add<KVNItemsPagingContainer>();
        list.activate(container, recipes, recipeCell(), first);
        mList = &list;
    }
}

KVNItemsContainer::ItemClass CraftingWindow::recipeCell()
{
    return [this] {
        return std::make_unique<CraftingWindowItem>(CraftingWindowItem::Actions{
            [this](const MiningOption& recipe) { startMining(recipe); },
            [this](const ItemData& item, int missing) { buyItem(item, missing); }, [this] { addCurrency(); }});
    };
}

void CraftingWindow::buyItem(const ItemData& item, int missing)
{
    AppKernel::buyItemController()->itemBuyRequest(item, missing);
    // The window may be closed by now, and mList null with it. The cast below holds because
    // recipeCell() makes nothing but CraftingWindowItem.
    if (!mList) return;
    // Other recipes may have waited for the same thing.
    for (const auto& cell : mList->activeItemsList()) static_cast<CraftingWindowItem&>(*cell).update();
}

void CraftingWindow::addCurrency()
{
    mWindow.close();
    GlobalEvents::dispatchEvent(HardCurrencyStoreEvent(SpecialItemsTypes::SOFT_CURRENCY));
}

void CraftingWindow::startMining(const MiningOption& recipe)
{
    // Nothing is started and this window isn't closed here, so the recipe has to be tapped again
    // afterwards.
    if (needsEmail(recipe))
        return GlobalEvents::dispatchEvent(WindowOpenEvent(WindowOpenEvent::ON_EMAIL_UPDATE_WINDOW_OPEN));
    mWindow.close();
    mRequestStartCrafting(recipe.miningId());
}

} // namespace game
