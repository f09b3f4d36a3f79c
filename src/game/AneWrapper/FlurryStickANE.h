/*
 * Declares the analytics class that talks to the real SDK, overriding each method of the logging
 * class it derives from. It holds the key and the session's state between calls.
 */
#pragma once

#include "game/AneWrapper/FlurryExtension.h"

namespace rt {
class Service;
}

namespace game {

class FlurryStickANE : public FlurryExtension {
public:
    FlurryStickANE();
    void logError(const std::string& errorId, const std::string& message = "") override;
    // The key reaches the SDK with startSession, so one set during a session counts only from the
    // next start.
    void setAPIKey(const std::string& apiKey) override { mApiKey = apiKey; }
    void setAppVersion(const std::string& versionName) override;
    void setUserId(const std::string& userId) override;
    void startSession() override; // with the key set before; none without
    void stopSession() override;
    void logEvent(const std::string& eventName, const rt::Json& properties = nullptr) override;
    void startTimedEvent(const std::string& eventName) override;
    void stopTimedEvent(const std::string& eventName) override;

private:
    rt::Service& mSdk; // ignores every call where it isn't supported
    std::string mApiKey;
    // True from a start that went through until stopSession.
    bool mIsRunning = false;
};

} // namespace game
