#pragma once

#include "runtime/display/DisplayObjectContainer.h"
#include "runtime/events/Owner.h"

namespace game {

// Stand-in.
class AnimationsController : public rt::Owner {
public:
    explicit AnimationsController(std::shared_ptr<rt::Sprite>) {}
};

} // namespace game
