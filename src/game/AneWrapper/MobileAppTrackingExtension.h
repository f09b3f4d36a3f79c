/*
 * Declares the interface for measuring users and their actions; init() comes first, then the
 * new-user flag, then trackUser().
 */
#pragma once

#include "game/AneWrapper/NativeExtension.h"

#include <string>

namespace game {

// Tells the advertising partners which installs and logins came of their work.
class MobileAppTrackingExtension : public NativeExtension<MobileAppTrackingExtension> {
public:
    // Thrown when a second implementation is installed while one is held.
    static constexpr const char* ALREADY_SET = "MAT already instantiated!";

    virtual void init() = 0;
    virtual void setUserId(const std::string& id) = 0;
    virtual void trackUser(const std::string& UUID) = 0;
    virtual bool isNewUser() const = 0;
    virtual void setIsNewUser(bool value) = 0;
    // Calls through instance() use these defaults and not those of the implementation, so an
    // action without revenue is sent as 0 USD.
    virtual void measureAction(const std::string& eventName, double revenue = 0, const std::string& currency = "USD",
                               const std::string& refId = "") = 0;
    virtual void setDebugMode(bool state) = 0;
    virtual void setAllowDuplicates(bool state) = 0;
};

} // namespace game
