#pragma once

#include "game/Backend/BaseManager.h"
#include "game/BackendInterfaces/IHardCurrencyStoreManager.h"

#include <memory>

namespace game {

class HardCurrencyStoreData;

// What is sold for real money, and the price of energy.
class HardCurrencyStoreManager : public BaseManager, public IHardCurrencyStoreManager {
public:
    HardCurrencyStoreManager();
    ~HardCurrencyStoreManager() override;

    // Buying goes through the platform's store, see InAppPurchaseManager.
    void requestBuyItem(const IHardCurrencyStoreItemData& storeItem) override {}
    std::vector<IHardCurrencyStoreData*> getAvailableStores() const override;

protected:
    void onInitManager() override;

private:
    std::vector<std::unique_ptr<HardCurrencyStoreData>> mStores;
};

} // namespace game
