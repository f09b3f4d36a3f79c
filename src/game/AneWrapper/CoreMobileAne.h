#pragma once

#include "game/AneWrapper/CoreMobileExtension.h"

namespace game {

// Stand-in.
class CoreMobileAne : public CoreMobileExtension {};

} // namespace game
