#pragma once

#include "runtime/events/Owner.h"

namespace game {

// Stand-in.
class AvatarMovementManager : public rt::Owner {};

} // namespace game
