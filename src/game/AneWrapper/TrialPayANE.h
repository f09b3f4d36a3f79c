/*
 * Declares the offer wall's implementation, driven by two events without data: the wall was
 * closed, or the balance has changed.
 */
#pragma once

#include "game/AneWrapper/TrialPayExtension.h"
#include "runtime/events/Owner.h"

namespace rt {
class Service;
class ServiceEvent;
} // namespace rt

namespace game {

class TrialPayANE : public TrialPayExtension, public rt::Owner {
public:
    TrialPayANE();
    void create(const std::string& appId, const std::string& username, AdCallback updateCB, AdClosedCallback closeCB,
                AdCallback rewardCB) override;
    bool isSupported() const override { return true; }
    // Constant, so there is nothing to tell the update callback, which create() ignores.
    bool isAdAvailable() const override { return true; }
    void showInterstitial() override;

private:
    void onClosed();
    void onBalanceUpdated();

    rt::Service& mNetwork;
    // Guards the registration and the listeners, but not the callbacks.
    bool mInitiated = false;
    // Called with 0 for a close and with the credits for a payout.
    AdClosedCallback mOnClosed;
    AdCallback mOnReward;
};

} // namespace game
