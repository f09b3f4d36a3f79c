#pragma once

#include "game/BackendInterfaces/IOwnedItems.h"

namespace game {

// How many of each item the player owns.
class IInventoryManager : public virtual IOwnedItems {
public:
    // How many more of it the player can have: what energy lacks of its maximum, of other things nearly any number.
    virtual unsigned canTake(const std::string& itemId) const = 0;
    // Asks the server for the true count.
    virtual void updateItemCountRequest(const std::string& itemId) = 0;
    virtual void processVideoViewRewardWithSignature(const std::string& itemId, const std::string& signature,
                                                     int amount = 1) = 0;
};

} // namespace game
