#pragma once

#include "game/Backend/BaseManager.h"
#include "game/BackendInterfaces/IGameCenterAchievementsManager.h"

namespace game {

// Stand-in.
class GameCenterAchievements : public BaseManager, public IGameCenterAchievementsManager {
public:
    void sendLevelUpAchievementReport(unsigned level) override {}
    void sendQuestAchievementReport(const IQuest& quest) override {}
    void sendTutorialAchievementReport() override {}
    void openGameCenter() override {}
    std::vector<std::string> getCompleteAchivmentsList() const override { return {}; }
};

} // namespace game
