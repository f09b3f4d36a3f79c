/*
 * Unlocks achievements in Google's game services, translating the game's ids into the service's by
 * a table from the configuration. The constructor picks the table, init registers the listeners
 * and starts the service, and the sign-in events switch serviceReady, which guards both reporting
 * and the achievements view.
 */
#include "game/AneWrapper/GoogleNativeAchievementManager.h"

#include "game/Backend/Configuration/ConfigurationManager.h"
#include "game/QWBackend.h"
#include "runtime/Runtime.h"
#include "runtime/services/Services.h"

namespace game {

GoogleNativeAchievementManager::GoogleNativeAchievementManager() : mService((*rt::runtime().services)["googleGames"])
{
    const ConfigurationManager& configuration = *QWBackend::configuration();
    // The table is chosen once, so a later change of language has no effect on this object. The
    // configuration must exist before the object is built, as it is used here without a check.
    const bool isGerman = configuration.language() == "DE";
    if (isGerman) log("Using German Achievement ID Mappings.");
    achievementIdsMap = configuration.getDataObject(isGerman ? "googleAchievementsDE" : "googleAchievements");
}

void GoogleNativeAchievementManager::init()
{
    BaseNativeAchievementManager::init();
    // Without support no listener is added and serviceReady stays false, so later requests end in
    // a log line.
    if (!mService.supported()) return log("Google game services are not supported.");
    mService.addEventListener("signInSucceeded", this, &GoogleNativeAchievementManager::onSignInSucceeded);
    mService.addEventListener("signInFailed", this, &GoogleNativeAchievementManager::onSignInFailed);
    mService.addEventListener("unlockSucceeded", this, &GoogleNativeAchievementManager::onUnlocked);
    mService.addEventListener("unlockFailed", this, &GoogleNativeAchievementManager::onUnlockFailed);
    mService.call("create");
}

void GoogleNativeAchievementManager::onSignInSucceeded()
{
    log("Google game services are ready.");
    // Set before onLoginSuccess, because a report made from there would otherwise be turned away
    // by reportAchievement.
    serviceReady = true;
    onLoginSuccess();
}

void GoogleNativeAchievementManager::onSignInFailed(rt::ServiceEvent& event)
{
    log("Google sign-in failed: " + event["reason"]);
    // A failure after an earlier success closes reporting again.
    serviceReady = false;
}

void GoogleNativeAchievementManager::reportAchievement(const std::string& achievementId, int completion)
{
    if (!serviceReady) return log("Won't report Google achievement '" + achievementId + "', service not signed in.");
    // An achievement that has no entry in the table shows up as empty text, and is stopped here
    // before an empty id could be sent.
    const std::string& platformId = achievementIdsMap[achievementId].asText();
    if (platformId.empty()) return log("Unknown internal id for achievement: " + achievementId);
    // The service is only told of finished achievements: 99 ends here without a log line, 100 goes
    // on to the unlock.
    if (completion < 100) return;
    log("Report Google Native Achievement: " + achievementId + "(" + platformId + ")");
    mService.call("unlock", {{"id", platformId}});
}

void GoogleNativeAchievementManager::openAchievementsView()
{
    if (!serviceReady) return log("The achievements can't be shown, service not signed in.");
    mService.call("showAchievements");
}

void GoogleNativeAchievementManager::onUnlocked(rt::ServiceEvent& event) { handleAchievementReported(event["id"]); }
void GoogleNativeAchievementManager::onUnlockFailed(rt::ServiceEvent& event)
{
    handleAchievementReportFailed(event["id"]);
}

} // namespace game
