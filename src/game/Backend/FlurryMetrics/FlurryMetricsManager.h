#pragma once

#include "game/Backend/BaseManager.h"

namespace game {

// Stand-in.
class FlurryMetricsManager : public BaseManager {};

} // namespace game
