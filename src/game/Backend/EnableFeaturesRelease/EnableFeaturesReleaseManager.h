#pragma once

#include "game/Backend/BaseManager.h"

namespace game {

// Stand-in.
class EnableFeaturesReleaseManager : public BaseManager {};

} // namespace game
