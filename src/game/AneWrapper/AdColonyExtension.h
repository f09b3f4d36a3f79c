#pragma once

#include "game/AneWrapper/NativeExtension.h"

namespace game {

// Stand-in.
class AdColonyExtension : public NativeExtension<AdColonyExtension> {
public:
    static constexpr const char* ALREADY_SET = "AdColony instance already initialized";
};

} // namespace game
