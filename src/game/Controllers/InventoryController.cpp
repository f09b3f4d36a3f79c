/*
 * Builds the backpack's table of rows by category from what the player owns at the start, then
 * keeps it in step with the backend's quantity events. Both paths go through update, which filters
 * out what isn't shown and files the rest. Listeners hear one InventoryEvent after the first fill
 * and one for each later change that touched a shown item. Questions of ownership go to the
 * backend instead, so they also cover items that the table leaves out.
 */
#include "game/Controllers/InventoryController.h"

#include "game/Backend/Inventory/Events/ItemQuantityChanged.h"
#include "game/Backend/Items/Data/ItemEquipment.h"
#include "game/Backend/Items/SpecialItemsTypes.h"
#include "game/BackendInterfaces/IInventoryManager.h"
#include "game/BackendInterfaces/IItemsManager.h"
#include "game/BackendInterfaces/IOwnedItem.h"
#include "game/QWBackend.h"
#include "game/utils/GlobalEvents.h"

#include <algorithm>

namespace game {
namespace {

// Consumable equipment is filed under Consumables whatever category its data names; other items
// keep their own.
const std::string& categoryOf(const ItemData& item)
{
    // Static because the function returns a reference, which must outlive the call.
    static const std::string consumables = InventoryController::CONSUMABLES;
    const auto* equipment = dynamic_cast<const ItemEquipment*>(&item);
    return equipment && equipment->consumable() ? consumables : item.category();
}

} // namespace

const std::string& InventoryItemData::itemId() const { return itemInfo->itemId(); }

void InventoryController::init()
{
    mOwnedAtStart = QWBackend::inventory()->getOwnedItems();
    for (const auto& owned : mOwnedAtStart) update(owned->itemId(), owned->itemCount());
    // Comes after the owned items, so Storage follows their categories, and it is listed even when
    // it has no rows.
    addCategory(STORAGE);
    GlobalEvents::dispatchEvent(InventoryEvent());
    QWBackend::inventory()->addEventListener(InventoryEvents::ITEM_QUANTITY_CHANGED_EVENT, this,
                                             &InventoryController::onQuantityChanged);
}

void InventoryController::onQuantityChanged(ItemQuantityChanged& event)
{
    if (update(event.itemId(), event.itemCount())) GlobalEvents::dispatchEvent(InventoryEvent());
}

bool InventoryController::update(const std::string& itemId, unsigned count)
{
    const ItemData* item = QWBackend::items()->getItemById(itemId);
    // Unknown, hidden and special items leave both table and categories untouched, and the caller
    // then sends no event.
    if (!item || !item->showInInventory() || SpecialItemsTypes::isSpecialItem(itemId)) return false;
    const std::string& category = categoryOf(*item);
    addCategory(category);
    Rows& rows = mTable[category];
    // Rows are matched by the address of the item's data. A count of zero overwrites the old one
    // and the row stays, so readers of the table must expect zeros.
    const auto row = std::ranges::find(rows, item, &InventoryItemData::itemInfo);
    if (row == rows.end())
        rows.push_back({item, count});
    else
        row->itemCount = count;
    return true;
}

void InventoryController::addCategory(const std::string& category)
{
    if (std::ranges::find(mCategories, category) == mCategories.end()) mCategories.push_back(category);
}

InventoryController::Rows InventoryController::getItemsPerCategory(const std::string& category) const
{
    const auto found = mTable.find(category);
    // A category without rows, as Storage may be, gives an empty list.
    return found == mTable.end() ? Rows() : found->second;
}

bool InventoryController::hasItem(const std::string& itemId) const
{
    return QWBackend::inventory()->getItemCount(itemId) > 0;
}

std::shared_ptr<const IOwnedItem> InventoryController::getItemObject(const std::string& itemId) const
{
    const auto found = std::ranges::find(mOwnedAtStart, itemId, [](const auto& owned) { return owned->itemId(); });
    return found == mOwnedAtStart.end() ? nullptr : *found;
}

} // namespace game
