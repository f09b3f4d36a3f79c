#pragma once

#include "game/Backend/BaseManager.h"
#include "game/BackendInterfaces/IItemsStorage.h"

namespace game {

// Stand-in.
class ItemsStorage : public BaseManager, public IItemsStorage {
public:
    std::vector<IOwnedItem*> getOwnedItems() const override { return {}; }
    unsigned getItemCount(const std::string& itemId) const override { return {}; }
};

} // namespace game
