#pragma once

#include "runtime/events/Owner.h"

namespace game {

// Stand-in.
class BaseNativeAchievementManager : public rt::Owner {
public:
    ~BaseNativeAchievementManager() override = default;
    void init() {}
};

} // namespace game
