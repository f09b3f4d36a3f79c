/*
 * Signs the player in to Game Center, reports achievements to it and hands the outcomes to the
 * base class. Control runs through events: init asks for the sign-in, its success opens the way
 * for reports, and each report is answered by a later event that carries an id.
 */
#include "game/AneWrapper/GameCenterNativeAchievementManager.h"

#include "runtime/Runtime.h"
#include "runtime/services/Services.h"

namespace game {

GameCenterNativeAchievementManager::GameCenterNativeAchievementManager()
    : mService((*rt::runtime().services)["gameCenter"])
{
}

void GameCenterNativeAchievementManager::init()
{
    BaseNativeAchievementManager::init();
    if (!mService.supported()) return;
    // Both listeners are in place before the sign-in is asked for, so its answer can't be missed.
    mService.addEventListener("authenticationSucceeded", this, &GameCenterNativeAchievementManager::onAuthenticated);
    mService.addEventListener("authenticationFailed", this,
                              &GameCenterNativeAchievementManager::onAuthenticationFailed);
    mService.call("authenticate");
}

void GameCenterNativeAchievementManager::onAuthenticated()
{
    mService.call("showBanners");
    // The report listeners come before onLoginSuccess, so that a report the base class makes from
    // there already has someone to hear its outcome.
    mService.addEventListener("reportSucceeded", this, &GameCenterNativeAchievementManager::onReported);
    mService.addEventListener("reportFailed", this, &GameCenterNativeAchievementManager::onReportFailed);
    onLoginSuccess();
}

void GameCenterNativeAchievementManager::onAuthenticationFailed() { log("GameCenter auth failed."); }

void GameCenterNativeAchievementManager::reportAchievement(const std::string& achievementId, int completion)
{
    // The game's own id is sent unchanged, and partial progress too: a completion of 40 goes out
    // as "40".
    mService.call("report", {{"id", achievementId}, {"percent", std::to_string(completion)}});
}

void GameCenterNativeAchievementManager::openAchievementsView() { mService.call("showAchievements"); }
void GameCenterNativeAchievementManager::onReported(rt::ServiceEvent& event) { handleAchievementReported(event["id"]); }
void GameCenterNativeAchievementManager::onReportFailed(rt::ServiceEvent& event)
{
    handleAchievementReportFailed(event["id"]);
}

} // namespace game
