#pragma once

#include "game/Backend/BaseManager.h"
#include "game/BackendInterfaces/IGameCenterAchievementsManager.h"

namespace game {

// Knows what counts as an achievement, and says when the player has earned one.
class GameCenterAchievements : public BaseManager, public IGameCenterAchievementsManager {
public:
    void sendLevelUpAchievementReport(unsigned level) override;
    void sendQuestAchievementReport(const IQuest& quest) override;
    void sendTutorialAchievementReport() override;
    void openGameCenter() override;
    std::vector<std::string> getCompleteAchivmentsList() const override;

protected:
    void onInitManager() override;

private:
    void report(const std::string& id, int percent = 100);

    std::vector<std::string> mIds;
};

} // namespace game
