/*
 * Declares the interface of an offer wall whose earnings are reported through callbacks and not
 * returned by showInterstitial().
 */
#pragma once

#include "game/AneWrapper/NativeCallbacks.h"
#include "game/AneWrapper/NativeExtension.h"

#include <string>

namespace game {

// An offer wall.
class TapJoyExtension : public NativeExtension<TapJoyExtension> {
public:
    // Thrown when an implementation is installed over an existing one.
    static constexpr const char* ALREADY_SET = "tapjoy instance already initialized";

    // With a credit, rewardCB comes first and closeCB follows with the amount.
    virtual void create(const std::string& appId, const std::string& secret, AdCallback updateCB,
                        AdClosedCallback closeCB, AdCallback rewardCB) = 0;
    virtual bool isSupported() const = 0;
    virtual bool isAdAvailable() const = 0;
    virtual void showInterstitial() = 0;
};

} // namespace game
