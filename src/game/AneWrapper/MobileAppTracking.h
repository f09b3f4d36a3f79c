/*
 * Declares the tracker, whose service pointer doubles as the sign that init() has run.
 */
#pragma once

#include "game/AneWrapper/MobileAppTrackingExtension.h"

namespace rt {
class Service;
}

namespace game {

// Silent until it is started.
class MobileAppTracking : public MobileAppTrackingExtension {
public:
    void init() override;
    void setUserId(const std::string& id) override;
    void trackUser(const std::string& UUID) override;
    bool isNewUser() const override { return mNewUser; }
    void setIsNewUser(bool value) override { mNewUser = value; }
    // Default arguments follow the static type of the caller, so these have to match those of the
    // base.
    void measureAction(const std::string& eventName, double revenue = 0, const std::string& currency = "USD",
                       const std::string& refId = "") override;
    void setDebugMode(bool state) override;
    void setAllowDuplicates(bool state) override;

private:
    rt::Service* mTracker = nullptr; // null until started
    // Kept even before init(); until it is set, the user counts as an existing one.
    bool mNewUser = false;
};

} // namespace game
