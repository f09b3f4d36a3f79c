#pragma once

#include "runtime/events/Event.h"

namespace game {

// The player has eaten, drunk or otherwise used up an item.
class ItemConsumedEvent : public rt::Event {
public:
    static constexpr const char* ON_ITEM_CONSUMED = "ON_ITEM_CONSUMED";

    explicit ItemConsumedEvent(std::string itemId) : Event(ON_ITEM_CONSUMED), mItemId(std::move(itemId)) {}
    const std::string& itemId() const { return mItemId; }

private:
    std::string mItemId;
};

} // namespace game
