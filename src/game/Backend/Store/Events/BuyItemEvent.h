#pragma once

#include "game/Backend/BaseEvent.h"

namespace game {

// The player has bought something with what he earned in the game.
class BuyItemEvent : public BaseEvent {
public:
    static constexpr const char* BUY_ITEM_EVENT = "BUY_ITEM_EVENT";

    BuyItemEvent(std::string itemId, int count)
        : BaseEvent(BUY_ITEM_EVENT, ""), mItemId(std::move(itemId)), mCount(count)
    {
    }
    const std::string& itemId() const { return mItemId; }
    int count() const { return mCount; }

private:
    std::string mItemId;
    int mCount;
};

} // namespace game
