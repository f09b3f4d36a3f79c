#pragma once

#include "game/Backend/Interactions/Events/InteractionsEvents.h"
#include "game/Backend/Items/Data/ItemCount.h"
#include "runtime/events/Event.h"

namespace game {

// The player can't pay for a step. Heard, but sent by nobody: objects look before they start.
class NotEnoughCostItemsEvent : public rt::Event {
public:
    explicit NotEnoughCostItemsEvent(std::vector<ItemCount> costs)
        : Event(InteractionsEvents::NOT_ENOUGH_COST_ITEMS), mCosts(std::move(costs))
    {
    }
    const std::vector<ItemCount>& costs() const { return mCosts; }

private:
    std::vector<ItemCount> mCosts;
};

} // namespace game
