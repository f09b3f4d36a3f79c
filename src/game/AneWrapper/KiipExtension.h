#pragma once

#include "game/AneWrapper/NativeExtension.h"

namespace game {

// Stand-in.
class KiipExtension : public NativeExtension<KiipExtension> {
public:
    static constexpr const char* ALREADY_SET = "Kiip instance already initialized";
};

} // namespace game
