#pragma once

#include "runtime/events/Owner.h"

namespace game {

// Stand-in.
class CraftingWindow : public rt::Owner {};

} // namespace game
