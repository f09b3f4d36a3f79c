#pragma once

#include "runtime/display/Geometry.h"

namespace game {

// The part of the screen between the HUD's balances, its quests and its buttons.
rt::Rect freeScreen();

} // namespace game
