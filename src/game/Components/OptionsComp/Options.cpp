/*
 * Carries out what the buttons of the options window ask for. A global event opens the view, and
 * the view's buttons call back through IOptions. From there the work goes to web pages, other
 * windows, the download caches or the platform's game services. Each Google Play operation first
 * tests for a controller and does nothing without one.
 */
#include "game/Components/OptionsComp/Options.h"

#include "game/AneWrapper/GooglePlayController.h"
#include "game/Backend/Configuration/ConfigurationManager.h"
#include "game/BackendInterfaces/IAuthenticationManager.h"
#include "game/BackendInterfaces/IGameCenterAchievementsManager.h"
#include "game/BackendInterfaces/IPackageManager.h"
#include "game/Events/WindowOpenEvent.h"
#include "game/QWBackend.h"
#include "game/utils/Download/DownloadManager.h"
#include "game/utils/Download/ICacheManager.h"
#include "game/utils/GlobalEvents.h"
#include "game/utils/URLTranslator.h"
#include "runtime/Runtime.h"
#include "runtime/data/Text.h"
#include "runtime/display/MovieClip.h"

namespace game {

// The view receives *this while Options is still being built, so its constructor may keep the
// reference but must not call through it.
Options::Options()
    : mView(*this), mSound(mView.soundOnButton(), mView.soundOffButton(), mView.musicOnButton(), mView.musicOffButton())
{
    GlobalEvents::addEventListener(WindowOpenEvent::ON_OPTIONS_WINDOW_OPEN, this, &Options::open);
}

void Options::open() { mView.activate(); }
void Options::closeOptionsWindow() { mView.deactivate(); }

void Options::openSupport()
{
    const std::string page = URLTranslator::getExteralUrsl("supportURL");
    // Without a configured address nothing opens, and the user name isn't asked for.
    if (page.empty()) return;
    const std::string user = QWBackend::authentication()->getUsername();
    // The user name is encoded because it may hold characters that have a meaning in a query:
    // "a&b" becomes "a%26b" and stays one value.
    rt::runtime().openUrl(page + "?uid=" + rt::percentEncode(user) + "&device=" + ConfigurationManager::device() +
                          "&version=" + QWBackend::configuration()->version());
}

void Options::downLoadMovie()
{
    const std::string page = URLTranslator::getExteralUrsl("MovieURL");
    if (!page.empty()) rt::runtime().openUrl(page);
}

void Options::openNewsWindow()
{
    // This window goes before the event is sent, so the news window doesn't open while it is still
    // up.
    closeOptionsWindow();
    GlobalEvents::dispatchEvent(WindowOpenEvent(WindowOpenEvent::ON_NEWS_WINDOW_OPEN));
}

// Every pack is downloaded again at the next start.
void Options::clearCache()
{
    DownloadManager::instance()->cacheManager()->clearCache();
    QWBackend::packageManager()->clearDownloadedPackages();
}

void Options::openGameCenter()
{
    closeOptionsWindow();
    QWBackend::gameCenterAchievements()->openGameCenter();
}

void Options::setGooglePlayListener(std::function<void()> callback)
{
    // The same callback fills both places of the listener, so the view needs only one refresh for
    // either outcome. Without a controller it is dropped and not kept for later.
    if (GooglePlayController* games = GooglePlayController::instance()) games->setSigninListener(callback, callback);
}

void Options::signInGooglePlay()
{
    GooglePlayController* games = GooglePlayController::instance();
    // A player who is signed in already isn't asked again; signOutGooglePlay() has the opposite
    // test.
    if (games && !games->isPlayerSignedIn()) games->signIn();
}

void Options::signOutGooglePlay()
{
    GooglePlayController* games = GooglePlayController::instance();
    if (games && games->isPlayerSignedIn()) games->signOut();
}

void Options::openGoogleAchievementWindow()
{
    if (GooglePlayController* games = GooglePlayController::instance()) games->showAchievements();
}

} // namespace game
