#pragma once

#include "game/AneWrapper/NativeExtension.h"

#include <string>

namespace game {

// Stand-in.
class MobileAppTrackingExtension : public NativeExtension<MobileAppTrackingExtension> {
public:
    static constexpr const char* ALREADY_SET = "MAT already instantiated!";

    virtual void init() {}
    virtual void setIsNewUser(bool) {}
    virtual void trackUser(const std::string&) {}
};

} // namespace game
