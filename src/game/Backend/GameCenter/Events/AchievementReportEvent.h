#pragma once

#include "runtime/events/Event.h"

namespace game {

// The player has come this far with an achievement.
class AchievementReportEvent : public rt::Event {
public:
    static constexpr const char* ACHIEVEMENT_REPORT_EVENT = "ACHIEVEMENT_REPORT_EVENT";

    AchievementReportEvent(std::string achievementID, int achievementPoints)
        : Event(ACHIEVEMENT_REPORT_EVENT),
          mAchievementID(std::move(achievementID)),
          mAchievementPoints(achievementPoints)
    {
    }
    const std::string& achievementID() const { return mAchievementID; }
    int achievementPoints() const { return mAchievementPoints; } // percent

private:
    std::string mAchievementID;
    int mAchievementPoints;
};

} // namespace game
