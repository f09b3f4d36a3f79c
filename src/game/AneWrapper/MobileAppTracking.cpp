/*
 * Forwards installs, sessions and actions to the "installTracker" service, with all arguments
 * spelled as text. Calls made before init() are dropped and not queued, except that setIsNewUser()
 * is remembered.
 */
#include "game/AneWrapper/MobileAppTracking.h"

#include "runtime/Runtime.h"
#include "runtime/data/Text.h"
#include "runtime/services/Services.h"

namespace game {
namespace {

// The service takes text values, so flags are sent as words.
std::string spell(bool value) { return value ? "true" : "false"; }

} // namespace

void MobileAppTracking::init()
{
    // A repeated init() keeps the running tracker and doesn't send "start" again.
    if (mTracker) return;
    const rt::Settings& settings = rt::runtime().settings;
    mTracker = &(*rt::runtime().services)["installTracker"];
    mTracker->call("start", {{"advertiserId", settings.text("trackerAdvertiserId")},
                             {"conversionKey", settings.text("trackerConversionKey")}});
}

void MobileAppTracking::setUserId(const std::string& id)
{
    if (mTracker) mTracker->call("setUserId", {{"id", id}});
}

void MobileAppTracking::trackUser(const std::string& UUID)
{
    if (!mTracker) return;
    // The user's id and the mark for an existing user go out before the session is measured, so
    // that they are in place for it.
    setUserId(UUID);
    // The flag is false by default, so setIsNewUser(true) has to come before trackUser(), or a new
    // user is marked as existing.
    if (!mNewUser) mTracker->call("markExistingUser");
    mTracker->call("measureSession");
}

void MobileAppTracking::measureAction(const std::string& eventName, double revenue, const std::string& currency,
                                      const std::string& refId)
{
    if (mTracker)
        mTracker->call(
            "measureAction",
            {{"event", eventName}, {"revenue", rt::numberToText(revenue)}, {"currency", currency}, {"refId", refId}});
}

void MobileAppTracking::setDebugMode(bool state)
{
    if (mTracker) mTracker->call("setDebugMode", {{"state", spell(state)}});
}

void MobileAppTracking::setAllowDuplicates(bool state)
{
    if (mTracker) mTracker->call("setAllowDuplicates", {{"state", spell(state)}});
}

} // namespace game
