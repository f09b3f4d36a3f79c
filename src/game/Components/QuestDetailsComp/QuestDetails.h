#pragma once

#include "runtime/events/Owner.h"

namespace game {

// Stand-in.
class QuestDetails : public rt::Owner {};

} // namespace game
