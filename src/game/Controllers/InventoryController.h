#pragma once

#include "runtime/events/Owner.h"

namespace game {

// Stand-in.
class InventoryController : public rt::Owner {
public:
    void init() {}
};

} // namespace game
