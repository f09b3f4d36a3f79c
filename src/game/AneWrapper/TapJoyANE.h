#pragma once

#include "game/TapJoyExtension.h"

namespace game {

// Stand-in.
class TapJoyANE : public TapJoyExtension {};

} // namespace game
