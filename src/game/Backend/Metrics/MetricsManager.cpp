/*
 * Turns what happens in a session into named records with JSON fields and hands them to send(),
 * which does nothing unless a subclass overrides it. onInitManager() makes the session id, reports
 * the new session and then starts the timer that keeps reporting until stopManager().
 */
#include "game/Backend/Metrics/MetricsManager.h"

#include "game/Backend/Authentication/AuthenticationManager.h"
#include "game/Backend/Core.h"
#include "runtime/Runtime.h"
#include "runtime/data/Text.h"

#include <cmath>

namespace game {
namespace {

constexpr int UPDATE_SECONDS = 120;

} // namespace

// The timer counts in milliseconds: 120 * 1000.0 gives 120000.
MetricsManager::MetricsManager() : mUpdateTimer(*rt::runtime().loop, UPDATE_SECONDS * 1000.0) {}

void MetricsManager::onInitManager()
{
    // trunc() cuts off fractions of the clock's milliseconds, so the id ends in a whole number.
    mSessionId = Core::authentication()->getUsername() + "_" + rt::numberToText(std::trunc(rt::runtime().clock->utc()));
    send("NEW_SESSION", rt::Json::object());
    mUpdateTimer.onTick(this, [this] {
        // Sends the fixed interval of 120, not a measured time.
        send("UPDATE_SESSION", rt::Json::object({{"secondsPassedSinceLastReport", UPDATE_SECONDS}}));
    });
    mUpdateTimer.start();
}

void MetricsManager::sendEngagementMetrics(const std::string& engagementLoopType, const std::string& engagementLoopId,
                                           const std::string& actionType, const std::string& data1,
                                           const std::string& data2)
{
    rt::Json fields = rt::Json::object({{"engagementLoopType", engagementLoopType},
                                        {"engagementLoopId", engagementLoopId},
                                        {"actionType", actionType}});
    // Empty details are left out, not sent as empty fields.
    if (!data1.empty()) fields.set("eventData1", data1);
    if (!data2.empty()) fields.set("eventData2", data2);
    send("ENGAGEMENT_METRICS", fields);
}

void MetricsManager::registerUser(const std::string& gender, const std::string& country, const std::string& language,
                                  const std::string& birthday)
{
    send("REGISTER_USER",
         rt::Json::object({{"gender", gender}, {"country", country}, {"language", language}, {"age", birthday}}));
}

} // namespace game
