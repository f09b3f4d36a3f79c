#include "game/Backend/GameCenter/GameCenterAchievements.h"

#include "game/Backend/ContentLoader/ContentLoaderManager.h"
#include "game/Backend/Core.h"
#include "game/Backend/GameCenter/Events/AchievementReportEvent.h"
#include "game/Backend/GameCenter/Events/GameCenterOpenEvent.h"
#include "game/Backend/Quests/QuestsManager.h"
#include "game/BackendInterfaces/IQuest.h"
#include "game/BackendInterfaces/IQuestGoal.h"
#include "game/Helpers/TutorialHelper.h"

#include <algorithm>

namespace game {
namespace {

constexpr const char* TUTORIAL = "finish_intro";
constexpr const char* LEVEL_UP = "levelup"; // all others are quests

} // namespace

void GameCenterAchievements::onInitManager()
{
    for (const rt::Json& achievement : Core::contentLoader()->getJsonFileContent("achievements.json").items())
        mIds.push_back(achievement["id"].asText());
}

void GameCenterAchievements::report(const std::string& id, int percent)
{
    if (std::ranges::find(mIds, id) != mIds.end()) dispatchEvent(AchievementReportEvent(id, percent));
}

void GameCenterAchievements::sendLevelUpAchievementReport(unsigned) { report(LEVEL_UP); }
void GameCenterAchievements::sendTutorialAchievementReport() { report(TUTORIAL); }
void GameCenterAchievements::openGameCenter() { dispatchEvent(GameCenterOpenEvent()); }

void GameCenterAchievements::sendQuestAchievementReport(const IQuest& quest)
{
    const auto& goals = quest.getGoals();
    const auto complete = std::ranges::count_if(goals, &IQuestGoal::isComplete);
    report(quest.questId(), goals.empty() ? 0 : static_cast<int>(complete * 100 / std::ssize(goals)));
}

std::vector<std::string> GameCenterAchievements::getCompleteAchivmentsList() const
{
    std::vector<std::string> earned;
    if (TutorialHelper::isTutorialComplete()) earned.emplace_back(TUTORIAL);
    for (const std::string& id : mIds)
        if (const IQuest* quest = Core::quests()->getQuestByID(id); quest && quest->isComplete()) earned.push_back(id);
    return earned;
}

} // namespace game
