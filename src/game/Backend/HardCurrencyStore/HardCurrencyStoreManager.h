#pragma once

#include "game/Backend/BaseManager.h"
#include "game/BackendInterfaces/IHardCurrencyStoreManager.h"

namespace game {

// Stand-in.
class HardCurrencyStoreManager : public BaseManager, public IHardCurrencyStoreManager {
public:
    void requestBuyItem(const IHardCurrencyStoreItemData& storeItem) override {}
    std::vector<IHardCurrencyStoreData*> getAvailableStores() const override { return {}; }
};

} // namespace game
