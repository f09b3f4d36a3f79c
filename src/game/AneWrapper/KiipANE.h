#pragma once

#include "game/KiipExtension.h"

namespace game {

// Stand-in.
class KiipANE : public KiipExtension {};

} // namespace game
