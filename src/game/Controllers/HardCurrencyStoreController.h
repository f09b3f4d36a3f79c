#pragma once

#include "runtime/events/Owner.h"

#include <string>
#include <string_view>
#include <vector>

namespace game {

class IHardCurrencyStoreData;
class IHardCurrencyStoreItemData;

// Finds what the stores for real money sell. Null stands for what there is none of.
class HardCurrencyStoreController : public rt::Owner {
public:
    static constexpr const char* STORE_RENEWABLE_ITEMS = "renewableItems"; // refills of energy

    void init();

    const IHardCurrencyStoreData* getStoreDataByStoreID(std::string_view storeID) const; // in any case
    static const IHardCurrencyStoreItemData* getItemDataByItemId(const IHardCurrencyStoreData& store,
                                                                 std::string_view itemId);
    std::vector<std::string> getStoresIds() const;
    // The first store that gives this item; empty when none does.
    std::string getStoreIdByItemId(std::string_view itemId) const;

private:
    std::vector<IHardCurrencyStoreData*> mStores;
};

} // namespace game
