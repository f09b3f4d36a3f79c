#pragma once

#include "runtime/events/Owner.h"

namespace game {

// Stand-in.
class CharacterCustomizationController : public rt::Owner {
public:
    void init() {}
    bool characterExists() const { return true; }
};

} // namespace game
