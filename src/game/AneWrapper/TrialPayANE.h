#pragma once

#include "game/AneWrapper/TrialPayExtension.h"

namespace game {

// Stand-in.
class TrialPayANE : public TrialPayExtension {};

} // namespace game
