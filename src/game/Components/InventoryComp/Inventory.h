#pragma once

#include "runtime/display/DisplayObjectContainer.h"
#include "runtime/events/Owner.h"

namespace game {

// Stand-in.
class Inventory : public rt::Owner {
public:
    explicit Inventory(std::shared_ptr<rt::Sprite>) {}
};

} // namespace game
