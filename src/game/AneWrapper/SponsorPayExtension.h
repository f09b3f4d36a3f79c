/*
 * Declares the interface: create() once, then showAd() when isAdAvailable() says so.
 */
#pragma once

#include "game/AneWrapper/NativeCallbacks.h"
#include "game/AneWrapper/NativeExtension.h"

#include <string>

namespace game {

// A network of rewarded videos.
class SponsorPayExtension : public NativeExtension<SponsorPayExtension> {
public:
    // Thrown by setInstance() if an implementation is already in place.
    static constexpr const char* ALREADY_SET = "SponsorPay instance already initialized";

    virtual void create(const std::string& appId, const std::string& appSecret,
                        AdCallback onAdAvailabilityUpdateCB) = 0;
    virtual bool isAdAvailable() const = 0;
    // A finished video calls both, the credit first; an aborted one calls just the second.
    virtual void showAd(AdCallback onUserCreditedCallback, AdCallback onAdClosed) = 0;
};

} // namespace game
