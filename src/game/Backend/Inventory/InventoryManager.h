#pragma once

#include "game/Backend/BaseManager.h"
#include "game/BackendInterfaces/IInventoryManager.h"

namespace game {

// Stand-in.
class InventoryManager : public BaseManager, public IInventoryManager {
public:
    std::vector<IOwnedItem*> getOwnedItems() const override { return {}; }
    unsigned getItemCount(const std::string& itemId) const override { return {}; }
    std::string getItemIdWithPrefix(const std::string& prefix) const override { return {}; }
    void updateItemCountRequest(const std::string& itemId) override {}
    void processVideoViewRewardWithSignature(const std::string& itemId, const std::string& signature,
                                             int amount) override
    {
    }
};

} // namespace game
