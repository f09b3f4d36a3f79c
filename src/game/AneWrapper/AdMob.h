#pragma once

namespace game {

// Stand-in.
class AdMob {
public:
    static void saveAdvertiserIdToUserStorage();
    static void registerAdMobInstall() {}
};

} // namespace game
