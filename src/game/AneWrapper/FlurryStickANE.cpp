/*
 * Passes analytics calls on to the "Flurry" service as named calls with text values. A session
 * needs its key first: setAPIKey only stores it, and startSession sends it. The running flag keeps
 * starts and stops paired, while events and errors go to the service without a look at it.
 */
#include "game/AneWrapper/FlurryStickANE.h"

#include "runtime/Runtime.h"
#include "runtime/services/Services.h"

namespace game {

FlurryStickANE::FlurryStickANE() : mSdk((*rt::runtime().services)["Flurry"])
{
    rt::log(mSdk.supported() ? "Flurry is supported" : "Flurry is not supported");
}

void FlurryStickANE::startSession()
{
    // A start without a key changes nothing, so it can be repeated once the key is set. A second
    // start during a session is ignored.
    if (mApiKey.empty() || mIsRunning || !mSdk.supported()) return;
    mSdk.call("enableEventLogging");
    rt::log("Flurry version " + mSdk.state("version"));
    mSdk.call("startSession", {{"key", mApiKey}});
    mIsRunning = true;
}

void FlurryStickANE::stopSession()
{
    if (!mIsRunning) return;
    mSdk.call("stopSession");
    mIsRunning = false;
}

// The event's parameters are values of the call.
void FlurryStickANE::logEvent(const std::string& eventName, const rt::Json& properties)
{
    rt::ServiceValues values;
    // Text is taken as it is, because dump() would put quotes around it: a level of 5 and a mode
    // of "hard" become level=5 and mode=hard.
    for (const auto& [name, value] : properties.members())
        values[name] = value.isText() ? value.asText() : value.dump();
    // Set last, so that a property called "event" can't replace the event's name.
    values["event"] = eventName;
    mSdk.call("logEvent", std::move(values));
}

void FlurryStickANE::logError(const std::string& errorId, const std::string& message)
{
    mSdk.call("logError", {{"id", errorId}, {"message", message}});
}

void FlurryStickANE::setAppVersion(const std::string& name) { mSdk.call("setAppVersion", {{"version", name}}); }
void FlurryStickANE::setUserId(const std::string& userId) { mSdk.call("setUserId", {{"id", userId}}); }
void FlurryStickANE::startTimedEvent(const std::string& name) { mSdk.call("startTimedEvent", {{"event", name}}); }
void FlurryStickANE::stopTimedEvent(const std::string& name) { mSdk.call("stopTimedEvent", {{"event", name}}); }

} // namespace game
