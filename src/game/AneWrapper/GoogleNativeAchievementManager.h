#pragma once

#include "game/AneWrapper/BaseNativeAchievementManager.h"

namespace game {

// Stand-in.
class GoogleNativeAchievementManager : public BaseNativeAchievementManager {};

} // namespace game
