#pragma once

#include "game/utils/BaseJsonContainer.h"

namespace game {

// A product that the platform's store sells.
class MobileProductData : public BaseJsonContainer {
public:
    using BaseJsonContainer::BaseJsonContainer;

    const std::string& productId() const { return getDataString("productId"); }
    // The platform's id of it, on every store.
    std::string itunesProductId() const;
    const std::string& rewardId() const { return getDataString("rewardId"); }
    unsigned rewardCount() const { return static_cast<unsigned>(getDataInt("rewardCount")); }
    double payAmount() const { return getDataNumber("payAmount"); }
    double localCurrencyPayAmount() const
    {
        return getDataNumber(getDataObject("localCurrencyPayAmount").isNull() ? "payAmount" : "localCurrencyPayAmount");
    }
};

} // namespace game
