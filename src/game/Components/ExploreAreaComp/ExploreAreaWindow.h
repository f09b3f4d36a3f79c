#pragma once

#include "runtime/events/Owner.h"

namespace game {

// Stand-in.
class ExploreAreaWindow : public rt::Owner {};

} // namespace game
