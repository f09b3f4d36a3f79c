#pragma once

#include "runtime/events/Owner.h"

namespace game {

// Stand-in.
class LevelUpWindow : public rt::Owner {};

} // namespace game
