#pragma once

namespace game {

// Tells an ad network that the game was installed on a device that it knows.
class AdMob {
public:
    static constexpr const char* APPLE_AD_ID = "APPLE_AD_ID"; // in the player's data

    static void saveAdvertiserIdToUserStorage();
    static void registerAdMobInstall();
};

} // namespace game
