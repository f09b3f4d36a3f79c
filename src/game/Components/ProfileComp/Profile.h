#pragma once

#include "runtime/events/Owner.h"

namespace game {

// Stand-in.
class Profile : public rt::Owner {};

} // namespace game
