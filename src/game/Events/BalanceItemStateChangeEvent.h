#pragma once

#include "runtime/events/Event.h"

namespace game {

// Whether what is left of an item is enough, after all that is queued.
class BalanceItemStateChangeEvent : public rt::Event {
public:
    static constexpr const char* BALANACE_ITEM_STATE_CHANGED = "BALANACE_ITEM_STATE_CHANGED";

    BalanceItemStateChangeEvent(std::string itemType, bool isEnough)
        : Event(BALANACE_ITEM_STATE_CHANGED), mItemType(std::move(itemType)), mIsEnough(isEnough)
    {
    }
    const std::string& itemType() const { return mItemType; } // an item id
    bool isEnough() const { return mIsEnough; }

private:
    std::string mItemType;
    bool mIsEnough;
};

} // namespace game
