#pragma once

#include "game/Backend/BaseManager.h"
#include "game/BackendInterfaces/IOwnedItems.h"
#include "runtime/data/Json.h"

#include <map>

namespace game {

class OwnedItem;

// Base of the managers that count items. Counts are whole: fractions are cut off, and what is
// below 0 or above 32 bits stops there.
class OwnedItemsManager : public BaseManager, public virtual IOwnedItems {
public:
    // Without `notify`, no event tells of the change.
    void addToItemCount(const std::string& itemId, double count, bool notify = true);
    // Does nothing when there are fewer.
    void removeFromItem(const std::string& itemId, double count);
    void setItemCount(const std::string& itemId, double count, bool notify = true);

    std::vector<std::shared_ptr<const IOwnedItem>> getOwnedItems() const override;
    unsigned getItemCount(const std::string& itemId) const override;
    std::string getItemIdWithPrefix(const std::string& prefix) const override;

protected:
    // From the server: an object of counts by id, or one item with its count.
    void setCounts(const rt::Json& counts);
    void setCount(const rt::Json& itemCount);

    virtual unsigned highestCount(const std::string& itemId) const;
    virtual void countWasSet(const std::string& itemId, unsigned count) = 0;

private:
    std::map<std::string, std::shared_ptr<const OwnedItem>, std::less<>> mItems;
};

} // namespace game
