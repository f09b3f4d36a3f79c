#pragma once

#include "game/AneWrapper/BaseNativeAchievementManager.h"
#include "runtime/data/Json.h"

namespace rt {
class Service;
class ServiceEvent;
} // namespace rt

namespace game {

// Google's game services. They know the achievements by ids of their own, others for each
// language, and only whole ones.
class GoogleNativeAchievementManager : public BaseNativeAchievementManager {
public:
    GoogleNativeAchievementManager();
    void init() override;

protected:
    void reportAchievement(const std::string& achievementId, int completion) override;
    void openAchievementsView() override;

private:
    void onSignInSucceeded();
    void onSignInFailed(rt::ServiceEvent& event);
    void onUnlocked(rt::ServiceEvent& event);
    void onUnlockFailed(rt::ServiceEvent& event);

    rt::Service& mService;
    rt::Json achievementIdsMap; // the service's ids by those of the game
    bool serviceReady = false;  // the player is signed in
};

} // namespace game
