/*
 * Fills one cell of the crafting window: the product, and either the requirements that lock the
 * recipe or its price, time and craft button. activate() sets the recipe first, as the other
 * methods read it, and asks unmetRequirements() which of the two screens to show. After a
 * purchase, update() refreshes the price rows and the buttons without building the cell anew.
 * Later changes, such as a picture that has loaded, are reported through the handler given to
 * activate(). deactivate() must come before the next activate(), or the old price rows would stay
 * among the new ones.
 */
#include "game/Components/MiningWindowComp/CraftingWindowItem.h"

#include "game/Application/AppKernel.h"
#include "game/Application/StringTable.h"
#include "game/Application/StringsTranslator.h"
#include "game/Application/Symbols/Symbols.h"
#include "game/Backend/Items/Data/ItemData.h"
#include "game/Backend/Items/Data/MiningOption.h"
#include "game/Backend/LootTables/LootTablesManager.h"
#include "game/BackendInterfaces/IItemsManager.h"
#include "game/BackendInterfaces/IQuest.h"
#include "game/BackendInterfaces/IQuestsManager.h"
#include "game/BackendInterfaces/IUserLevelManager.h"
#include "game/Components/IconLoaderComp/IconLoader.h"
#include "game/Components/NotEnoughItemsComp/NeededItem.h"
#include "game/Components/RoomManagementComp/Buildings/PrivateRoomObject.h"
#include "game/Components/RoomManagementComp/RoomDisplayManager.h"
#include "game/QWBackend.h"
#include "game/UIUtilities/KVNButton.h"
#include "game/UIUtilities/Utilities.h"
#include "runtime/display/MovieClip.h"
#include "runtime/display/TextField.h"

#include <algorithm>

namespace game {
namespace {

void write(const rt::MovieClip& clip, const std::string& name, const std::string& text)
{
    Utilities::fitTextToField(Utilities::textField(clip, name), text);
}

bool isFinished(const std::shared_ptr<DynamicPlacementObject>& object)
{
    // An object of another type counts as unfinished, and so does a building still at level 0.
    const auto building = std::dynamic_pointer_cast<PrivateRoomObject>(object);
    return building && building->currentLevel() > 0;
}

// The rows of one screen of the cell.
std::vector<std::shared_ptr<rt::MovieClip>> hiddenRows(const rt::MovieClip& clip, const std::string& screen)
{
    std::vector<std::shared_ptr<rt::MovieClip>> rows;
    // The number of rows found so far is the next index, and the first gap ends the search: with
    // item0, item1 and item3, two rows are returned.
    while (const auto row = clip.find<rt::MovieClip>("recipeItems." + screen + ".item" + std::to_string(rows.size()))) {
        row->setVisible(false);
        rows.push_back(row);
    }
    return rows;
}

} // namespace

CraftingWindowItem::CraftingWindowItem(Actions actions) : mActions(std::move(actions)) {}
CraftingWindowItem::~CraftingWindowItem() = default;

void CraftingWindowItem::activate(const ItemObject& itemData, std::shared_ptr<rt::MovieClip> itemMC,
                                  LoadedHandler onLoaded)
{
    mRecipeObject = itemData;
    mRecipe = itemData.as<const MiningOption>();
    // Set before showProduct(), so that it is in place when the picture reports back.
    mOnLoaded = std::move(onLoaded);
    mClip = itemMC ? std::move(itemMC) : Symbols::getSymbol("CraftingItemSymbol", true);
    showProduct();

    const auto requirements = unmetRequirements();
    const bool isLocked = !requirements.empty();
    mClip->find<rt::MovieClip>("craftingInfo")->gotoAndStop(isLocked ? "locked" : "unlocked");
    mClip->find("recipeItems.locked")->setVisible(isLocked);
    mClip->find("recipeItems.unlocked")->setVisible(!isLocked);
    isLocked ? showLocked(requirements) : showUnlocked();
}

void CraftingWindowItem::showProduct()
{
    const LootTableData* loot = QWBackend::lootTables()->getLootTable(mRecipe->lootTable());
    // The first entry of the loot table stands for the product. Without a table, an entry or a
    // known item, the recipe's own title is shown instead.
    const ItemData* product = loot && !loot->lootItems().empty()
                                  ? QWBackend::items()->getItemById(loot->lootItems().front().itemId())
                                  : nullptr;
    write(*mClip, "itemName", product ? product->displayName() : mRecipe->title());
    Utilities::showText(*mClip, "descriptionText", product ? product->uses() : "");
    IconLoader(mClip->find<rt::Sprite>("itemImage"), product, this, [this] { changed(); });
}

// A quest hides the level, and both hide the buildings; of those all are named, the finished ones too.
std::vector<CraftingWindowItem::Requirement> CraftingWindowItem::unmetRequirements() const
{
    if (!mRecipe->quest().empty()) {
        const IQuest* quest = QWBackend::quests()->getQuestByID(mRecipe->quest());
        // A quest that can't be found locks the recipe just like one that isn't complete.
        if (!quest || !quest->isComplete())
            return {{StringsTranslator::getString(StringTable::RECIPE_QUEST_LOCK), false}};
    }
    // A recipe of level 5 is locked for a player at level 4 and passes at level 5.
    if (mRecipe->level() > static_cast<int>(QWBackend::userLevel()->userLevel()))
        return {{StringsTranslator::getString(StringTable::RECIPE_LEVEL_LOCK, {{"LEVEL", mRecipe->level()}}), false}};

    std::vector<Requirement> buildings;
    // One finished object of each type in the current room is enough.
    for (const std::string& id : mRecipe->buildings()) {
        const ItemData* building = QWBackend::items()->getItemById(id);
        buildings.push_back({building ? building->displayName() : id,
                             std::ranges::any_of(AppKernel::room()->getObjectsByType(id), isFinished)});
    }
    // With the first of two buildings finished, both are returned, marked true and false, so that
    // showLocked() can tick the first. A recipe that names no buildings passes too.
    if (std::ranges::all_of(buildings, &Requirement::isMet)) return {};
    return buildings;
}

void CraftingWindowItem::showLocked(const std::vector<Requirement>& requirements)
{
    const auto rows = hiddenRows(*mClip, "locked");
    // Rows and requirements may differ in number; rows left over stay hidden.
    for (std::size_t i = 0; i < std::min(rows.size(), requirements.size()); ++i) {
        rows[i]->setVisible(true);
        write(*rows[i], "requirementText", requirements[i].text);
        rows[i]->find("checkSymbol")->setVisible(requirements[i].isMet);
    }
}

void CraftingWindowItem::showUnlocked()
{
    // A recipe that takes 45 seconds is shown as taking 60.
    const int seconds = std::max(60, static_cast<int>(mRecipe->miningTime().seconds())); // it shows no less
    write(*mClip, "craftingInfo.timeCounter", Utilities::convertSecondsMinOrHoursDisplay(seconds));
    mCraftButton = std::make_shared<KVNButton>(mClip->find<rt::MovieClip>("craftingInfo.craftBtn"));
    mCraftButton->setClickHandler([this](rt::MouseEvent&) { mActions.startCrafting(*mRecipe); });
    const auto rows = hiddenRows(*mClip, "unlocked");
    for (std::size_t i = 0; i < std::min(rows.size(), mRecipe->recipePrice().size()); ++i)
        mNeededItems.push_back(std::make_unique<NeededItem>(
            rows[i], mRecipe->recipePrice()[i], NeededItem::Surplus::shown,
            NeededItem::Actions{mActions.buyItem, mActions.addCurrency}, [this] { changed(); }));
    // Comes last, since it goes through the needed items made above.
    collectButtons();
}

void CraftingWindowItem::update()
{
    // No craft button means a locked or deactivated cell, which has no price rows to refresh.
    if (!mCraftButton) return;
    for (const auto& item : mNeededItems) item->update();
    collectButtons();
    changed();
}

void CraftingWindowItem::collectButtons()
{
    mButtons = {mCraftButton};
    for (const auto& item : mNeededItems)
        if (item->button()) mButtons.push_back(item->button());
    // One ingredient short is enough to disable crafting; with no needed items the button is
    // enabled at once.
    mCraftButton->setEnabled(std::ranges::all_of(mNeededItems, [](const auto& item) { return item->isEnough(); }));
}

void CraftingWindowItem::deactivate()
{
    // The buttons are deactivated while the needed items that some of them came from still exist.
    for (const auto& button : mButtons) button->deactivate();
    mButtons.clear();
    mCraftButton.reset();
    mNeededItems.clear();
}

// Used for later changes as well as for the first load, so the handler can be called many times
// for one recipe.
void CraftingWindowItem::changed()
{
    if (mOnLoaded) mOnLoaded(*this);
}

} // namespace game
