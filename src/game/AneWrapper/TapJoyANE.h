#pragma once

#include "game/AneWrapper/TapJoyExtension.h"

namespace game {

// Stand-in.
class TapJoyANE : public TapJoyExtension {};

} // namespace game
