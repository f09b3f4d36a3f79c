#pragma once

#include "runtime/events/Owner.h"

namespace game {

// Stand-in.
class News : public rt::Owner {};

} // namespace game
