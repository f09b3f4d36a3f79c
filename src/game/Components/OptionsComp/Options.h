#pragma once

#include "runtime/events/Owner.h"

namespace game {

// Stand-in.
class Options : public rt::Owner {};

} // namespace game
