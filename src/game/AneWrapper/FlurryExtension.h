#pragma once

#include "game/AneWrapper/NativeExtension.h"

namespace game {

// Stand-in.
class FlurryExtension : public NativeExtension<FlurryExtension> {
public:
    static constexpr const char* ALREADY_SET = "Flurry instance already initialized";
};

} // namespace game
