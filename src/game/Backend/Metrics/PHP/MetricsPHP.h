/*
 * Declares the builder of metrics addresses, which derives from PHPBaseURLBuilder for its
 * protected uniqueTime(), not to make commands for the game server.
 */
#pragma once

#include "game/Backend/PHPBaseURLBuilder.h"
#include "runtime/data/Json.h"

namespace game {

// Addresses at the game's own metrics server.
class MetricsPHP : public PHPBaseURLBuilder {
public:
    static std::string buildMetricsURL(const std::string& metricsType, const std::string& refererId,
                                       const std::string& networkId, const std::string& username,
                                       const std::string& sid, const rt::Json& params);
};

} // namespace game
