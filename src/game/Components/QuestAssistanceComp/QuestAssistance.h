#pragma once

#include "runtime/events/Owner.h"

namespace game {

// Stand-in.
class QuestAssistance : public rt::Owner {};

} // namespace game
