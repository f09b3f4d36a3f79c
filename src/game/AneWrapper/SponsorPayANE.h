/*
 * Declares the network's implementation, with one callback for availability and a pair for the ad
 * being shown.
 */
#pragma once

#include "game/AneWrapper/SponsorPayExtension.h"
#include "runtime/events/Owner.h"

namespace rt {
class Service;
class ServiceEvent;
} // namespace rt

namespace game {

class SponsorPayANE : public SponsorPayExtension, public rt::Owner {
public:
    SponsorPayANE();
    void create(const std::string& appId, const std::string& appSecret, AdCallback onAdAvailabilityUpdateCB) override;
    bool isAdAvailable() const override { return mIsAvailable; }
    void showAd(AdCallback onUserCreditedCallback, AdCallback onAdClosed) override;

private:
    // Sent after the start and again after each settled ad; the answer arrives in onOffers().
    void requestOffers();
    void onOffers(rt::ServiceEvent& event);
    void onActivityEnded(rt::ServiceEvent& event);

    rt::Service& mNetwork;
    bool mInitiated = false;
    bool mIsAvailable = false; // once there were offers, there are always some
    // The first is set by the first create() alone, the other two by each showAd().
    AdCallback mOnAvailability, mOnCredited, mOnClosed;
};

} // namespace game
