#pragma once

#include "game/Backend/Items/Data/ItemCount.h"

#include <vector>

namespace game {

// An entry of the interaction queue.
class IQueueObject {
public:
    virtual ~IQueueObject() = default;
    virtual std::vector<ItemCount> costs() const { return {}; } // what it will spend
    // It is its turn. The entry tells the queue of its own end, or that it can't go on.
    virtual void startInteraction() = 0;
    virtual void cancelInteraction() = 0; // dropped, running or waiting
    virtual void addedToQueue() {}        // waits for others
};

} // namespace game
