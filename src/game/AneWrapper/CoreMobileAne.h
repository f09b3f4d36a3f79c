#pragma once

#include "game/CoreMobileExtension.h"

namespace game {

// Stand-in.
class CoreMobileAne : public CoreMobileExtension {};

} // namespace game
