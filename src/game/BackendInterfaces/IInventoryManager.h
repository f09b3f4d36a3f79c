#pragma once

#include "game/BackendInterfaces/IOwnedItems.h"

namespace game {

// How many of each item the player owns.
class IInventoryManager : public virtual IOwnedItems {
public:
    // Asks the server for the true count.
    virtual void updateItemCountRequest(const std::string& itemId) = 0;
    virtual void processVideoViewRewardWithSignature(const std::string& itemId, const std::string& signature,
                                                     int amount = 1) = 0;
};

} // namespace game
