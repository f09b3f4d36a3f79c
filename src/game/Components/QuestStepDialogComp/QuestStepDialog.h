#pragma once

#include "runtime/events/Owner.h"

namespace game {

// Stand-in.
class QuestStepDialog : public rt::Owner {};

} // namespace game
