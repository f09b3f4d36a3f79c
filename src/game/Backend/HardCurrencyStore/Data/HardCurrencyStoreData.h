#pragma once

#include "game/Backend/HardCurrencyStore/Data/HardCurrencyStoreItemData.h"
#include "game/BackendInterfaces/IHardCurrencyStoreData.h"

#include <memory>

namespace game {

// A real-money store with its product lines.
class HardCurrencyStoreData : public IHardCurrencyStoreData {
public:
    explicit HardCurrencyStoreData(const rt::Json& data);
    const std::string& storeId() const override { return mStoreId; }
    std::vector<IHardCurrencyStoreItemData*> items() const override;

private:
    std::string mStoreId;
    std::vector<std::unique_ptr<HardCurrencyStoreItemData>> mItems;
};

} // namespace game
