/*
 * Answers lookups in the list of stores that the backend has available: a store by its id, a line
 * by its id within a store, or the store that gives an item. init fetches the list once, so until
 * then no store is found. The pointers handed out are the backend's; nothing here frees them.
 */
#include "game/Controllers/HardCurrencyStoreController.h"

#include "game/Backend/Items/SpecialItemsTypes.h"
#include "game/BackendInterfaces/IHardCurrencyStoreData.h"
#include "game/BackendInterfaces/IHardCurrencyStoreItemData.h"
#include "game/BackendInterfaces/IHardCurrencyStoreManager.h"
#include "game/QWBackend.h"
#include "runtime/data/Text.h"

#include <algorithm>

namespace game {

void HardCurrencyStoreController::init() { mStores = QWBackend::hardCurrencyStoreManager()->getAvailableStores(); }

const IHardCurrencyStoreData* HardCurrencyStoreController::getStoreDataByStoreID(std::string_view storeID) const
{
    // Both ids are put in upper case before they are compared, so "RENEWABLEITEMS" finds a store
    // named "renewableItems".
    const std::string id = rt::upperCase(std::string(storeID));
    const auto found =
        std::ranges::find(mStores, id, [](const auto* store) { return rt::upperCase(store->storeId()); });
    return found == mStores.end() ? nullptr : *found;
}

const IHardCurrencyStoreItemData* HardCurrencyStoreController::getItemDataByItemId(const IHardCurrencyStoreData& store,
                                                                                   std::string_view itemId)
{
    // Unlike store ids, line ids must match in case.
    for (const IHardCurrencyStoreItemData* line : store.items())
        if (line->storeItemId() == itemId) return line;
    return nullptr;
}

std::vector<std::string> HardCurrencyStoreController::getStoresIds() const
{
    std::vector<std::string> ids;
    for (const IHardCurrencyStoreData* store : mStores) ids.push_back(store->storeId());
    return ids;
}

std::string HardCurrencyStoreController::getStoreIdByItemId(std::string_view itemId) const
{
    // This id names its store as well, and it is returned without a look at whether mStores has
    // such a store.
    if (itemId == SpecialItemsTypes::MAFIA) return SpecialItemsTypes::MAFIA;
    // Compares what a line gives, not the line's own id. With two stores giving the same item, the
    // order of mStores decides.
    for (const IHardCurrencyStoreData* store : mStores)
        for (const IHardCurrencyStoreItemData* line : store->items())
            if (line->rewardId() == itemId) return store->storeId();
    return "";
}

} // namespace game
