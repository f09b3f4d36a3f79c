#pragma once

#include "game/UIUtilities/KVNItemsContainer.h"
#include "game/UIUtilities/LayoutTabsManager.h"

namespace game {

class ItemData;
class StoreWindowItem;

// What the store's window asks of the store. Its tabs are the types of the catalogue's items, the
// tabs beneath are their categories.
class IStoreWindow {
public:
    static constexpr const char* ALL = "All";                            // categories of a type
    static constexpr const char* OFFER_WALL = "hardCurrency0_offerwall"; // a product that leads to offers

    virtual ~IStoreWindow() = default;
    virtual KVNItemsContainer::Items getStoreItemsBySubCategory(const std::string& catId,
                                                                const std::string& subCatId) const = 0;
    virtual std::vector<LayoutTabsManager::Tab> getStoreSubCategories(const std::string& catId) const = 0;
    virtual void onBuyItem(const ItemData& item, int count, const StoreWindowItem& cell) = 0;
};

} // namespace game
