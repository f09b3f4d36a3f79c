#pragma once

#include "game/FlurryExtension.h"

namespace game {

// Stand-in.
class FlurryStickANE : public FlurryExtension {};

} // namespace game
