/*
 * Declares the calls that report progress as achievements, each for its own kind of progress.
 */
#pragma once

#include "game/BackendInterfaces/IBaseManager.h"

#include <string>
#include <vector>

namespace game {

class IQuest;

// Reports of achievements to the platform.
class IGameCenterAchievementsManager : public virtual IBaseManager {
public:
    // Counts from 1: UserLevelManager adds 1 to its own number, so its level 4 arrives here as 5.
    virtual void sendLevelUpAchievementReport(unsigned level) = 0;
    virtual void sendQuestAchievementReport(const IQuest& quest) = 0;
    virtual void sendTutorialAchievementReport() = 0;
    virtual void openGameCenter() = 0;
    virtual std::vector<std::string> getCompleteAchivmentsList() const = 0;
};

} // namespace game
