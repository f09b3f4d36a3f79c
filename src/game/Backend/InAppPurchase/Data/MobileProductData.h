#pragma once

#include "game/Backend/HardCurrencyStore/Data/HardCurrencyStoreItemData.h"

namespace game {

// A product that the platform's store sells.
class MobileProductData : public HardCurrencyStoreItemData {
public:
    using HardCurrencyStoreItemData::HardCurrencyStoreItemData;

    const std::string& productId() const { return storeItemId(); }
    // The platform's id of it, on every store.
    std::string itunesProductId() const;
};

} // namespace game
