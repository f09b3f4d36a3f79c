#pragma once

#include "runtime/events/Event.h"

namespace game {

class UserItemsStorageEvents {
public:
    static constexpr const char* STORAGE_ITEM_QUANTITY_CHANGED_EVENT = "STORAGE_ITEM_QUANTITY_CHANGED_EVENT";
};

// A count of the storage was set, maybe to what it was.
class StorageItemQuantityChanged : public rt::Event {
public:
    StorageItemQuantityChanged(std::string itemId, unsigned itemCount)
        : Event(UserItemsStorageEvents::STORAGE_ITEM_QUANTITY_CHANGED_EVENT),
          mItemId(std::move(itemId)),
          mItemCount(itemCount)
    {
    }
    const std::string& itemId() const { return mItemId; }
    unsigned itemCount() const { return mItemCount; }

private:
    std::string mItemId;
    unsigned mItemCount;
};

} // namespace game
