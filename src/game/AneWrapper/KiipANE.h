/*
 * Declares the network's implementation, which holds one pair of callbacks at a time and replaces
 * it with each saved moment.
 */
#pragma once

#include "game/AneWrapper/KiipExtension.h"
#include "runtime/events/Owner.h"

namespace rt {
class Service;
class ServiceEvent;
} // namespace rt

namespace game {

class KiipANE : public KiipExtension, public rt::Owner {
public:
    KiipANE();
    void create(const std::string& appId, const std::string& appSecret, AdCallback onAdAvailabilityUpdateCB) override;
    // Constant, which is why create() can drop the availability callback it is given.
    bool isAdAvailable() const override { return true; }
    void saveMoment(const std::string& momentId, AdCallback onUserCreditedCallback, AdCallback onAdClosed) override;

private:
    void onContentReceived(rt::ServiceEvent& event);

    rt::Service& mNetwork;
    // Becomes true just where the service is supported; saveMoment() relies on that.
    bool mInitiated = false;
    AdCallback mOnCredited, mOnClosed;
};

} // namespace game
