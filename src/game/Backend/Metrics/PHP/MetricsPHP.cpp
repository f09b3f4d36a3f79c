/*
 * Builds the address of one metrics report: the fixed parameters first, then the members of
 * params, and a unique time at the end.
 */
#include "game/Backend/Metrics/PHP/MetricsPHP.h"

#include "game/Backend/Configuration/ConfigurationManager.h"
#include "game/Backend/Core.h"
#include "runtime/data/Text.h"

namespace game {

std::string MetricsPHP::buildMetricsURL(const std::string& metricsType, const std::string& refererId,
                                        const std::string& networkId, const std::string& username,
                                        const std::string& sid, const rt::Json& params)
{
    std::string query;
    const auto add = [&query](const std::string& name, const std::string& value) {
        // The query is empty only before the first parameter, which gets "?"; later ones get "&".
        // Names aren't encoded, so they must be plain already.
        query += (query.empty() ? "?" : "&") + name + "=" + rt::percentEncode(value);
    };
    add("metricsType", metricsType);
    add("username", username);
    add("sessionId", sid);
    add("refererId", refererId);
    add("networkId", networkId);
    // Text goes in without JSON quotes; other values go in as JSON, so the number 120 becomes 120.
    for (const auto& [name, value] : params.members()) add(name, value.isText() ? value.asText() : value.dump());
    add("t", rt::numberToText(uniqueTime()));
    return Core::configuration()->metricsLocation() + "/reportMetric.html" + query;
}

} // namespace game
