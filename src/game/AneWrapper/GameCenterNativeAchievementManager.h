#pragma once

#include "game/AneWrapper/BaseNativeAchievementManager.h"

namespace game {

// Stand-in.
class GameCenterNativeAchievementManager : public BaseNativeAchievementManager {};

} // namespace game
