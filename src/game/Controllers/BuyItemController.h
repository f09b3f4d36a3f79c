#pragma once

#include "game/Backend/Items/Data/ItemData.h"
#include "runtime/events/Owner.h"

namespace game {

// Stand-in: nothing can be bought yet.
class BuyItemController : public rt::Owner {
public:
    // False when the player can't pay; he is told then.
    bool itemBuyRequest(const ItemData& item, int count) { return false; }
};

} // namespace game
