#pragma once

#include "game/BackendInterfaces/IHardCurrencyStoreItemData.h"
#include "game/utils/BaseJsonContainer.h"

namespace game {

// A product line of a real-money store.
class HardCurrencyStoreItemData : public BaseJsonContainer, public IHardCurrencyStoreItemData {
public:
    using BaseJsonContainer::BaseJsonContainer;

    const std::string& storeItemId() const override { return getDataString("productId"); }
    const std::string& rewardId() const override { return getDataString("rewardId"); }
    unsigned rewardCount() const override { return static_cast<unsigned>(getDataInt("rewardCount")); }
    const std::string& payItemId() const override { return getDataString("payItemId"); }
    double payAmount() const override { return getDataNumber("payAmount"); }
    double localCurrencyPayAmount() const override
    {
        return getDataNumber(getDataObject("localCurrencyPayAmount").isNull() ? "payAmount" : "localCurrencyPayAmount");
    }
};

} // namespace game
