/*
 * Declares the offer wall's implementation, which keeps one set of callbacks and connects a single
 * time.
 */
#pragma once

#include "game/AneWrapper/TapJoyExtension.h"
#include "runtime/events/Owner.h"

namespace rt {
class Service;
class ServiceEvent;
} // namespace rt

namespace game {

class TapJoyANE : public TapJoyExtension, public rt::Owner {
public:
    TapJoyANE();
    void create(const std::string& appId, const std::string& secret, AdCallback updateCB, AdClosedCallback closeCB,
                AdCallback rewardCB) override;
    bool isSupported() const override { return true; }
    // The wall counts as ready at any time, so create() ignores the update callback.
    bool isAdAvailable() const override { return true; }
    void showInterstitial() override;

private:
    void onViewClosed(rt::ServiceEvent& event);
    void onPoints(rt::ServiceEvent& event);

    rt::Service& mNetwork;
    bool mInitiated = false;
    // Gets 0 when the wall closes and the amount when points arrive, so one visit can call it
    // twice.
    AdClosedCallback mOnClosed;
    AdCallback mOnReward;
};

} // namespace game
