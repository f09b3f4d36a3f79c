#pragma once

#include "runtime/events/Owner.h"

namespace game {

// Stand-in.
class ScriptsController : public rt::Owner {
public:
    void init() {}
    bool runScript(const std::string&) { return false; }
};

} // namespace game
