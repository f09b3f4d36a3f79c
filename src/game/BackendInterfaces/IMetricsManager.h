/*
 * Declares one call through which game events are reported as a set of texts.
 */
#pragma once

#include "game/BackendInterfaces/IBaseManager.h"
#include "game/Enums/EngagementCatergoris.h"

#include <string>

namespace game {

// The game's own metrics.
class IMetricsManager : public virtual IBaseManager {
public:
    // Numbers must be turned into text first: UserLevelManager passes the new level through
    // std::to_string as data1 and leaves data2 empty.
    virtual void sendEngagementMetrics(const std::string& loopType, const std::string& loopId,
                                       const std::string& actionType, const std::string& data1 = "",
                                       const std::string& data2 = "") = 0;
};

} // namespace game
