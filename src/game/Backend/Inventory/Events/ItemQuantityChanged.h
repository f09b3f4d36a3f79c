#pragma once

#include "runtime/events/Event.h"

namespace game {

class InventoryEvents {
public:
    static constexpr const char* ITEM_QUANTITY_CHANGED_EVENT = "ITEM_QUANTITY_CHANGED_EVENT";
};

// A count of the inventory was set, maybe to what it was.
class ItemQuantityChanged : public rt::Event {
public:
    ItemQuantityChanged(std::string itemId, unsigned itemCount)
        : Event(InventoryEvents::ITEM_QUANTITY_CHANGED_EVENT), mItemId(std::move(itemId)), mItemCount(itemCount)
    {
    }
    const std::string& itemId() const { return mItemId; }
    unsigned itemCount() const { return mItemCount; }

private:
    std::string mItemId;
    unsigned mItemCount;
};

} // namespace game
