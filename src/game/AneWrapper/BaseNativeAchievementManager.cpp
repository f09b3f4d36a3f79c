/*
 * Links the game's achievement events to a platform's game service. After init, a report event
 * ends in reportAchievement and a request to open the list in openAchievementsView, both left to
 * the derived class. That class can use onLoginSuccess and the two handlers to tell how signing in
 * and reporting went.
 */
#include "game/AneWrapper/BaseNativeAchievementManager.h"

#include "game/Backend/Configuration/ConfigurationManager.h"
#include "game/Backend/GameCenter/Events/AchievementReportEvent.h"
#include "game/Backend/GameCenter/Events/GameCenterOpenEvent.h"
#include "game/BackendInterfaces/IGameCenterAchievementsManager.h"
#include "game/QWBackend.h"
#include "game/utils/EnableFeatures.h"
#include "runtime/loop/Log.h"

namespace game {

void BaseNativeAchievementManager::init()
{
    IGameCenterAchievementsManager& achievements = *QWBackend::gameCenterAchievements();
    achievements.addEventListener(AchievementReportEvent::ACHIEVEMENT_REPORT_EVENT, this,
                                  &BaseNativeAchievementManager::onAchievementReport);
    // The method is virtual, so the event reaches the derived class's version.
    achievements.addEventListener(GameCenterOpenEvent::ON_GAMECENTER_OPEN_ACHIEVENTS, this,
                                  &BaseNativeAchievementManager::openAchievementsView);
}

void BaseNativeAchievementManager::log(const std::string& message) const
{
    if (QWBackend::configuration()->isDebug()) rt::log("[NativeAchievementManager] :: " + message);
}

void BaseNativeAchievementManager::onAchievementReport(AchievementReportEvent& event)
{
    // The event's points are handed on as the percentage.
    reportAchievement(event.achievementID(), event.achievementPoints());
}

// The service may not know yet what the player did while he was signed out.
void BaseNativeAchievementManager::onLoginSuccess()
{
    // Goes straight to rt::log, so it appears without debugging too, and even when the switch
    // below keeps anything from being reported.
    rt::log("register all achivments");
    if (EnableFeatures::ReportAchivmentsOnSignIn) reportAllAchievements();
}

void BaseNativeAchievementManager::reportAllAchievements()
{
    // The whole list goes out again at every sign-in with the switch on, so reportAchievement must
    // cope with achievements that the service already has.
    for (const std::string& id : QWBackend::gameCenterAchievements()->getCompleteAchivmentsList())
        reportAchievement(id, 100);
}

void BaseNativeAchievementManager::handleAchievementReported(const std::string& achievementId) const
{
    log("Achievement reported: " + achievementId);
}

void BaseNativeAchievementManager::handleAchievementReportFailed(const std::string& achievementId) const
{
    log("Achievement report failed: " + achievementId);
}

} // namespace game
