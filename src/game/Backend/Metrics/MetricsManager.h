#pragma once

#include "game/Backend/BaseManager.h"
#include "game/BackendInterfaces/IMetricsManager.h"
#include "runtime/data/Json.h"

namespace game {

// Follows what the player spends his time with, as records for the game's own metrics server.
// No such server is in use: the records go nowhere.
class MetricsManager : public BaseManager, public IMetricsManager {
public:
    MetricsManager();
    void sendEngagementMetrics(const std::string& engagementLoopType, const std::string& engagementLoopId,
                               const std::string& actionType, const std::string& data1 = "",
                               const std::string& data2 = "") override;
    void registerUser(const std::string& gender, const std::string& country, const std::string& language,
                      const std::string& birthday);
    void stopManager() { mUpdateTimer.stop(); }

protected:
    void onInitManager() override;
    virtual void send(const std::string& metricsType, const rt::Json& fields) {}

private:
    std::string mSessionId;
    rt::Timer mUpdateTimer;
};

} // namespace game
