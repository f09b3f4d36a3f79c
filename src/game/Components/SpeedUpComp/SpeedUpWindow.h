#pragma once

#include "runtime/events/Owner.h"

namespace game {

// Stand-in.
class SpeedUpWindow : public rt::Owner {};

} // namespace game
