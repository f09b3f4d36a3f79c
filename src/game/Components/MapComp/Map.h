#pragma once

#include "runtime/events/Owner.h"

namespace game {

// Stand-in.
class Map : public rt::Owner {};

} // namespace game
