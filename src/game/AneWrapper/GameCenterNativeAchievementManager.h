#pragma once

#include "game/AneWrapper/BaseNativeAchievementManager.h"

namespace rt {
class Service;
class ServiceEvent;
} // namespace rt

namespace game {

// Apple's game service. It signs the player in by itself, and shows how far an achievement is.
class GameCenterNativeAchievementManager : public BaseNativeAchievementManager {
public:
    GameCenterNativeAchievementManager();
    void init() override;

protected:
    void reportAchievement(const std::string& achievementId, int completion) override;
    void openAchievementsView() override;

private:
    void onAuthenticated();
    void onAuthenticationFailed();
    void onReported(rt::ServiceEvent& event);
    void onReportFailed(rt::ServiceEvent& event);

    rt::Service& mService; // ignores every call where it isn't supported
};

} // namespace game
