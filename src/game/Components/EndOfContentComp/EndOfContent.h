#pragma once

#include "runtime/events/Owner.h"

namespace game {

// Stand-in.
class EndOfContent : public rt::Owner {};

} // namespace game
