#pragma once

#include "runtime/events/EventDispatcher.h"

#include <string>

namespace game {

class PushTokenEvent : public rt::Event {
public:
    PushTokenEvent(std::string type, std::string deviceToken) : Event(std::move(type)), token(std::move(deviceToken)) {}
    std::string token;
};

// Remote notifications; no platform offers them yet. TOKEN_REGISTERED is the type of the
// event that brings the device's token.
class IPushNotifications : public rt::EventDispatcher {
public:
    virtual void setUsername(const std::string& userName) = 0;
    virtual std::string TOKEN_REGISTERED() const = 0;
    virtual bool isSupported() const = 0;
    virtual bool areNotificationsAvailable() const = 0;
    virtual void setupUrbanAirship(const std::string& key, const std::string& secret, const std::string& senderId) = 0;
    virtual void setupManual(const std::string& senderId) = 0;
};

} // namespace game
