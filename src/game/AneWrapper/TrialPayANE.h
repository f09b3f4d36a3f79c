#pragma once

#include "game/TrialPayExtension.h"

namespace game {

// Stand-in.
class TrialPayANE : public TrialPayExtension {};

} // namespace game
