#pragma once

#include "game/Backend/BaseManager.h"
#include "game/Backend/Items/Data/ItemCount.h"
#include "game/BackendInterfaces/IStoreManager.h"

#include <vector>

namespace game {

class ItemData;

// Sells catalogue items for the currencies of the game.
class StoreManager : public BaseManager, public IStoreManager {
public:
    // What so many cost, in whole units. Couture whose shop is still closed costs hard currency.
    static std::vector<ItemCount> costOf(const ItemData& item, int count);

    // The caller has made sure that the player can pay.
    void requestBuyItem(const std::string& itemId, double count) override;

private:
    static void grant(const std::string& itemId, int count);
};

} // namespace game
