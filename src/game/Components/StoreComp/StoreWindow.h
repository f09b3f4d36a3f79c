#pragma once

#include "runtime/display/DisplayObjectContainer.h"
#include "runtime/events/Owner.h"

namespace game {

// Stand-in.
class StoreWindow : public rt::Owner {
public:
    explicit StoreWindow(rt::Sprite&) {}
};

} // namespace game
