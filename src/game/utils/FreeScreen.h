#pragma once

#include "runtime/display/Geometry.h"

namespace game {

// The part of the screen between the HUD's balances, its quests and its buttons.
rt::Rect freeScreen();

// How large a length of the interface's shared drawings is on the screen.
double lengthOnScreen(double units);

} // namespace game
