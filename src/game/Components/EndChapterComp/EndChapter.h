#pragma once

#include "runtime/events/Owner.h"

namespace game {

// Stand-in.
class EndChapter : public rt::Owner {};

} // namespace game
