#pragma once

#include "runtime/display/DisplayObjectContainer.h"
#include "runtime/events/Owner.h"

namespace game {

// Stand-in.
class BaseScriptCommand : public rt::Owner {
public:
    static std::shared_ptr<rt::Sprite> tutorialMC() { return nullptr; }
};

} // namespace game
