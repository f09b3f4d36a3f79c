#pragma once

#include "game/Backend/BaseManager.h"
#include "game/BackendInterfaces/IMetricsManager.h"

namespace game {

// Stand-in.
class MetricsManager : public BaseManager, public IMetricsManager {
public:
    void sendEngagementMetrics(const std::string& loopType, const std::string& loopId, const std::string& actionType,
                               const std::string& data1 = "", const std::string& data2 = "") override
    {
    }

    void stopManager() {}
};

} // namespace game
