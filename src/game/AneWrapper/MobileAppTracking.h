#pragma once

#include "game/AneWrapper/MobileAppTrackingExtension.h"

namespace game {

// Stand-in.
class MobileAppTracking : public MobileAppTrackingExtension {};

} // namespace game
