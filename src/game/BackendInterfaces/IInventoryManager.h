#pragma once

#include "game/BackendInterfaces/IBaseManager.h"

#include <string>
#include <vector>

namespace game {

class IOwnedItem;

// How many of each item the player owns.
class IInventoryManager : public virtual IBaseManager {
public:
    virtual std::vector<IOwnedItem*> getOwnedItems() const = 0;
    virtual unsigned getItemCount(const std::string& itemId) const = 0;
    // Empty when no owned item starts so.
    virtual std::string getItemIdWithPrefix(const std::string& prefix) const = 0;
    virtual void updateItemCountRequest(const std::string& itemId) = 0;
    virtual void processVideoViewRewardWithSignature(const std::string& itemId, const std::string& signature,
                                                     int amount = 1) = 0;
};

} // namespace game
