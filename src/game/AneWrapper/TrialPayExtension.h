#pragma once

#include "game/AneWrapper/NativeExtension.h"

namespace game {

// Stand-in.
class TrialPayExtension : public NativeExtension<TrialPayExtension> {
public:
    static constexpr const char* ALREADY_SET = "trialpay instance already initialized";
};

} // namespace game
