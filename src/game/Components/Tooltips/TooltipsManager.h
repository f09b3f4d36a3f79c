#pragma once

#include "runtime/display/DisplayObjectContainer.h"
#include "runtime/events/Owner.h"

namespace game {

// Stand-in.
class TooltipsManager : public rt::Owner {
public:
    void init(std::shared_ptr<rt::Sprite>) {}
    void hideAllTooltips() {}
};

} // namespace game
