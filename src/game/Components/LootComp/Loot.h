#pragma once

#include "runtime/events/Owner.h"

namespace game {

// Stand-in.
class Loot : public rt::Owner {};

} // namespace game
