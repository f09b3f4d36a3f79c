#pragma once

#include "game/BackendInterfaces/IBaseManager.h"

#include <string>
#include <vector>

namespace game {

class IOwnedItem;

// Items put away, not placed anywhere.
class IItemsStorage : public virtual IBaseManager {
public:
    virtual std::vector<IOwnedItem*> getOwnedItems() const = 0;
    virtual unsigned getItemCount(const std::string& itemId) const = 0;
};

} // namespace game
