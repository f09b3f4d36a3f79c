#pragma once

#include "game/MobileAppTrackingExtension.h"

namespace game {

// Stand-in.
class MobileAppTracking : public MobileAppTrackingExtension {};

} // namespace game
