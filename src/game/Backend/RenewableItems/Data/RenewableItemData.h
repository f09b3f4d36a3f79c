#pragma once

#include <string>

namespace game {

// How an item comes back over time.
struct RenewableItemData {
    std::string itemType; // its id
    unsigned countPerRenew = 0;
    unsigned intervalMS = 0;
    double nextRenewMS = 0; // on the application's clock
};

} // namespace game
