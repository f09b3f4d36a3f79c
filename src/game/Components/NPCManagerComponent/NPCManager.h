#pragma once

#include "runtime/events/Owner.h"

namespace game {

// Stand-in.
class NPCManager : public rt::Owner {
public:
    void init() {}
};

} // namespace game
