#pragma once

#include "runtime/events/Owner.h"

namespace game {

// Stand-in.
class NeedMoreItems : public rt::Owner {};

} // namespace game
