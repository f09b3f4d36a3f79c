#pragma once

#include "game/AneWrapper/KiipExtension.h"

namespace game {

// Stand-in.
class KiipANE : public KiipExtension {};

} // namespace game
