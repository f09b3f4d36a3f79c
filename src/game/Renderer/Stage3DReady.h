#pragma once

#include "runtime/events/Event.h"

namespace game {

// The renderer has taken a GPU context, the first one or one after a loss. All GPU data made
// before is gone: whoever holds some makes it anew.
class Stage3DReady : public rt::Event {
public:
    static constexpr const char* STAGE_3D_READY = "STAGE_3D_READY";
    Stage3DReady() : Event(STAGE_3D_READY) {}
};

} // namespace game
