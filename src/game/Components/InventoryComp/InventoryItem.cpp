/*
 * Fills a cell of a list with an item's name, count, icon and buttons, and turns taps on those
 * buttons into calls of the actions given to the constructor. Setting up runs from activate
 * through the count and the buttons to the icon, and deactivate drops the buttons and the tooltip
 * again. The load handler is told of each change of the cell's looks, so it can run several times
 * for one activation.
 */
#include "game/Components/InventoryComp/InventoryItem.h"

#include "game/Application/Symbols/Symbols.h"
#include "game/Backend/Items/Data/ItemBuilding.h"
#include "game/Backend/Items/Data/ItemEquipment.h"
#include "game/Components/IconLoaderComp/IconLoader.h"
#include "game/Components/Tooltips/ItemDescriptionToolTip.h"
#include "game/Controllers/InventoryController.h"
#include "game/UIUtilities/KVNButton.h"
#include "game/UIUtilities/Utilities.h"
#include "runtime/display/MovieClip.h"
#include "runtime/display/TextField.h"

namespace game {
namespace {

// Looks of the buttons.
constexpr const char* LABEL_BTN_USE = "use";
constexpr const char* LABEL_BTN_USE_SELL = "useSell";

} // namespace

InventoryItem::InventoryItem(Actions actions) : mActions(std::move(actions)) {}
InventoryItem::~InventoryItem() = default;

void InventoryItem::activate(const ItemObject& itemData, std::shared_ptr<rt::MovieClip> itemMC, LoadedHandler onLoaded)
{
    mItemObject = itemData;
    // Must be in place before setCount below, which already calls it through changed.
    mOnLoaded = std::move(onLoaded);
    mClip = itemMC ? std::move(itemMC) : Symbols::getSymbol("InventoryItemSymbol", true);
    const auto& row = *itemData.as<const InventoryItemData>();
    const ItemData& item = *row.itemInfo;
    Utilities::fitTextToField(Utilities::textField(*mClip, "itemName"), item.displayName());
    setCount(row.itemCount);
    showButtons(item);
    mTooltip = std::make_unique<ItemTooltip>(mClip, item, item.uses());
    IconLoader(mClip->find<rt::Sprite>("imageContainer"), &item, this, [this] { changed(); });
}

// An item that is neither a building nor consumable gets no button, and the whole set is hidden. A
// returnable building shows the "useSell" frame with both buttons; one that can't be returned
// shows "use" with placing alone.
void InventoryItem::showButtons(const ItemData& item)
{
    const auto set = mClip->find<rt::MovieClip>("buttonsSet");
    const auto* equipment = dynamic_cast<const ItemEquipment*>(&item);
    const bool isBuilding = dynamic_cast<const ItemBuilding*>(&item);
    const bool isConsumable = equipment && equipment->consumable();
    set->setVisible(isBuilding || isConsumable);
    set->gotoAndStop(isBuilding && item.isItemReturnable() ? LABEL_BTN_USE_SELL : LABEL_BTN_USE);
    if (isConsumable) addButton("useBtn", item, mActions.use);
    if (isBuilding) addButton("useBtn", item, mActions.place);
    if (isBuilding && item.isItemReturnable()) addButton("sellBtn", item, mActions.sell);
}

void InventoryItem::addButton(const char* name, const ItemData& item, const Action& action)
{
    const auto& button = mButtons.emplace_back(
        std::make_shared<KVNButton>(mClip->find<rt::MovieClip>("buttonsSet." + std::string(name))));
    // The action is copied but the item is held by reference, so the item must outlive the button.
    button->setClickHandler([action, &item](rt::MouseEvent&) { action(item); });
}

void InventoryItem::setCount(unsigned count)
{
    Utilities::showWhole(Utilities::textField(*mClip, "count.itemCount"), std::to_string(count));
    changed();
}

void InventoryItem::deactivate()
{
    for (const auto& button : mButtons) button->deactivate();
    mButtons.clear();
    mTooltip.reset();
}

void InventoryItem::changed()
{
    if (mOnLoaded) mOnLoaded(*this);
}

} // namespace game
