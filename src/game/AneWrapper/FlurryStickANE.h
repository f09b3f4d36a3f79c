#pragma once

#include "game/AneWrapper/FlurryExtension.h"

namespace game {

// Stand-in.
class FlurryStickANE : public FlurryExtension {};

} // namespace game
