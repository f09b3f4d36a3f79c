#pragma once

#include "game/BackendInterfaces/IBaseManager.h"

#include <memory>
#include <string>
#include <vector>

namespace game {

class IOwnedItem;

// Reading the counts of items that the player has.
class IOwnedItems : public virtual IBaseManager {
public:
    // As they are now, also those with a count of 0.
    virtual std::vector<std::shared_ptr<const IOwnedItem>> getOwnedItems() const = 0;
    virtual unsigned getItemCount(const std::string& itemId) const = 0;
    // The first id that starts so; empty when none does.
    virtual std::string getItemIdWithPrefix(const std::string& prefix) const = 0;
};

} // namespace game
