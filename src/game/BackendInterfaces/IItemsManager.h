#pragma once

#include "game/BackendInterfaces/IBaseManager.h"
#include "runtime/display/Geometry.h"

#include <string>
#include <vector>

namespace game {

class ItemData;

// The item catalogue.
class IItemsManager : public virtual IBaseManager {
public:
    // Hard currency for finishing this much time now.
    virtual int getPricePerTime(int seconds) const = 0;
    // In tiles.
    virtual rt::Point getItemDimensions(const std::string& visualType, const std::string& direction) const = 0;
    virtual const std::vector<ItemData*>& getAvailableItems() const = 0;
    virtual ItemData* getItemById(const std::string& itemId) const = 0;
    virtual bool isSolantheLocked(const std::string& itemId) const = 0;

    // The items of one record class.
    template <class T>
    std::vector<T*> getAvailableItemsByType() const
    {
        std::vector<T*> found;
        for (ItemData* item : getAvailableItems())
            if (T* typed = dynamic_cast<T*>(item)) found.push_back(typed);
        return found;
    }
};

} // namespace game
