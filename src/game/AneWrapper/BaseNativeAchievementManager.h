#pragma once

#include "runtime/events/Owner.h"

#include <string>

namespace game {

class AchievementReportEvent;

// Hands the game's achievements on to the game service of the platform.
class BaseNativeAchievementManager : public rt::Owner {
public:
    ~BaseNativeAchievementManager() override = default;
    virtual void init();

protected:
    virtual void log(const std::string& message) const;                                   // for developers
    virtual void reportAchievement(const std::string& achievementId, int completion) = 0; // percent
    virtual void openAchievementsView() = 0;

    void onLoginSuccess();
    void handleAchievementReported(const std::string& achievementId) const;
    void handleAchievementReportFailed(const std::string& achievementId) const;

private:
    void onAchievementReport(AchievementReportEvent& event);
    void reportAllAchievements();
};

} // namespace game
