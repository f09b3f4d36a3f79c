#pragma once

namespace game {

// Reads the advertising id of an Apple device, where the player allows it.
class AppleAdvertiserId {
public:
    static inline bool isKorvaneUtilsCreated = false; // by the store manager
    static void getAppleAdvertiserIdAndSetItOnCore();
};

} // namespace game
