#pragma once

#include "game/AneWrapper/NativeExtension.h"

namespace game {

// Stand-in.
class SponsorPayExtension : public NativeExtension<SponsorPayExtension> {
public:
    static constexpr const char* ALREADY_SET = "SponsorPay instance already initialized";
};

} // namespace game
