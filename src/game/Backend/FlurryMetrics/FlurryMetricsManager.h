#pragma once

#include "game/Backend/BaseManager.h"
#include "runtime/data/Json.h"

namespace game {

// Stand-in.
class FlurryMetricsManager : public BaseManager {
public:
    void sendEvent(const std::string& name, const rt::Json& parameters) {}
};

} // namespace game
