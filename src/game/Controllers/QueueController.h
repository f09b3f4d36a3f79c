#pragma once

#include "runtime/events/Owner.h"

namespace game {

// Stand-in.
class QueueController : public rt::Owner {
public:
    void init() {}
    bool isQueueDoingSomething() const { return false; }
};

} // namespace game
