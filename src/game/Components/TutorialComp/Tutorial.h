#pragma once

#include "runtime/display/DisplayObjectContainer.h"
#include "runtime/events/Owner.h"

namespace game {

// Stand-in.
class Tutorial : public rt::Owner {
public:
    explicit Tutorial(std::shared_ptr<rt::Sprite>) {}
    void init() {}
};

} // namespace game
