#pragma once

#include "game/AneWrapper/NativeExtension.h"

namespace game {

// Stand-in.
class TapJoyExtension : public NativeExtension<TapJoyExtension> {
public:
    static constexpr const char* ALREADY_SET = "tapjoy instance already initialized";
};

} // namespace game
