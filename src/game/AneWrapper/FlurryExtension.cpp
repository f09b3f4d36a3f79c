/*
 * Answers analytics calls by writing a line to the log, and keeps no state, so the calls may come
 * in any order. Event names and error ids are part of the line; the key, the user id, the version,
 * error messages and event properties are left out of it.
 */
#include "game/AneWrapper/FlurryExtension.h"

#include "runtime/loop/Log.h"

namespace game {
namespace {

// An event named "start" is logged as "Flurry: logEvent start".
void note(const std::string& operation) { rt::log("Flurry: " + operation); }

} // namespace

void FlurryExtension::logError(const std::string& errorId, const std::string&) { note("logError " + errorId); }
void FlurryExtension::setAPIKey(const std::string&) { note("setAPIKey"); }
void FlurryExtension::setAppVersion(const std::string&) { note("setAppVersion"); }
void FlurryExtension::setUserId(const std::string&) { note("setUserId"); }
void FlurryExtension::startSession() { note("startSession"); }
void FlurryExtension::stopSession() { note("stopSession"); }
void FlurryExtension::logEvent(const std::string& eventName, const rt::Json&) { note("logEvent " + eventName); }
void FlurryExtension::startTimedEvent(const std::string& eventName) { note("startTimedEvent " + eventName); }
void FlurryExtension::stopTimedEvent(const std::string& eventName) { note("stopTimedEvent " + eventName); }

} // namespace game
