#pragma once

#include "game/Backend/Items/Data/ItemData.h"

namespace game {

// A product for real money, among the items of the store.
class RealMoneyStoreItem : public ItemData {
public:
    static constexpr const char* STORE_CATEGORY = "RESOURCES";
    // The price's second key: what the store shows, whatever one pays with.
    static constexpr const char* SHOWN_PRICE = "0";

    RealMoneyStoreItem(std::string productId, rt::Json line);

    const std::string& thumbnail() const { return getDataString("thumbnail"); }
    double rewardCount() const { return getDataNumber("rewardCount"); }
};

} // namespace game
