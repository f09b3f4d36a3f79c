/*
 * Lets the store window pass on a chosen product without knowing its handler.
 */
#pragma once

namespace game {

class IHardCurrencyStoreItemData;

class IHardCurrencyStore {
public:
    virtual ~IHardCurrencyStore() = default;
    virtual void onBuyStoreItem(const IHardCurrencyStoreItemData& line) = 0;
};

} // namespace game
