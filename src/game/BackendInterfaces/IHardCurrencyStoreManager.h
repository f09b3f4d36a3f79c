#pragma once

#include "game/BackendInterfaces/IBaseManager.h"

#include <vector>

namespace game {

class IHardCurrencyStoreData;
class IHardCurrencyStoreItemData;

// The stores that sell for real money.
class IHardCurrencyStoreManager : public virtual IBaseManager {
public:
    virtual void requestBuyItem(const IHardCurrencyStoreItemData& storeItem) = 0;
    virtual std::vector<IHardCurrencyStoreData*> getAvailableStores() const = 0;
};

} // namespace game
