#pragma once

#include "game/AneWrapper/NativeCallbacks.h"
#include "game/AneWrapper/NativeExtension.h"

#include <string>

namespace game {

// An offer wall.
class TrialPayExtension : public NativeExtension<TrialPayExtension> {
public:
    static constexpr const char* ALREADY_SET = "trialpay instance already initialized";

    // An empty user name stands for that of the player.
    virtual void create(const std::string& appId, const std::string& username, AdCallback updateCB,
                        AdClosedCallback closeCB, AdCallback rewardCB) = 0;
    virtual bool isSupported() const = 0;
    virtual bool isAdAvailable() const = 0;
    virtual void showInterstitial() = 0;
};

} // namespace game
