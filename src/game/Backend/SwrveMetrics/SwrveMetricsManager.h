#pragma once

#include "game/Backend/BaseManager.h"

namespace game {

// Stand-in.
class SwrveMetricsManager : public BaseManager {
public:
    void reportKeepAlive() {}
    void reportNewUser() {}
    void reportAdvertiserID() {}
};

} // namespace game
