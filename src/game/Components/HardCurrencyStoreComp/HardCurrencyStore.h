#pragma once

#include "game/Components/HardCurrencyStoreComp/HardCurrencyStoreUI.h"

namespace game {

class HardCurrencyStoreEvent;

// Sells currencies and energy for real money, on tablets: phones do so in the store.
class HardCurrencyStore : public rt::Owner, public IHardCurrencyStore {
public:
    HardCurrencyStore();
    void onBuyStoreItem(const IHardCurrencyStoreItemData& line) override;

private:
    void onRequest(HardCurrencyStoreEvent& event);

    HardCurrencyStoreUI mView{*this};
};

} // namespace game
