#pragma once

#include "runtime/events/Owner.h"

namespace game {

// Stand-in.
class InteractionProgress : public rt::Owner {};

} // namespace game
