#pragma once

#include "game/AneWrapper/NativeExtension.h"
#include "runtime/data/Json.h"

#include <string>

namespace game {

// The analytics SDK. This class stands in for it off a device and only logs what it is asked.
class FlurryExtension : public NativeExtension<FlurryExtension> {
public:
    static constexpr const char* ALREADY_SET = "Flurry instance already initialized";

    virtual void logError(const std::string& errorId, const std::string& message = "");
    virtual void setAPIKey(const std::string& apiKey);
    virtual void setAppVersion(const std::string& versionName);
    virtual void setUserId(const std::string& userId);
    virtual void startSession();
    virtual void stopSession();
    virtual void logEvent(const std::string& eventName, const rt::Json& properties = nullptr);
    virtual void startTimedEvent(const std::string& eventName);
    virtual void stopTimedEvent(const std::string& eventName);
};

} // namespace game
