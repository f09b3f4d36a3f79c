#pragma once

#include "game/Backend/BaseManager.h"
#include "game/BackendInterfaces/IItemsManager.h"

namespace game {

// Stand-in.
class ItemsManager : public BaseManager, public IItemsManager {
public:
    int getPricePerTime(int seconds) const override { return {}; }
    rt::Point getItemDimensions(const std::string& visualType, const std::string& direction) const override
    {
        return {};
    }
    const std::vector<ItemData*>& getAvailableItems() const override
    {
        static const std::vector<ItemData*> none;
        return none;
    }
    ItemData* getItemById(const std::string& itemId) const override { return {}; }
    bool isSolantheLocked(const std::string& itemId) const override { return {}; }
};

} // namespace game
