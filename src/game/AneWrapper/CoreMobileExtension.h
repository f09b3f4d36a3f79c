#pragma once

#include "game/AneWrapper/NativeExtension.h"

namespace game {

// Stand-in.
class CoreMobileExtension : public NativeExtension<CoreMobileExtension> {};

} // namespace game
