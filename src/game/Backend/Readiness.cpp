/*
 * Walks the backend through its startup as a chain of waits polled by one timer. Each check
 * returns at once until its condition holds; the configuration and content checks then put the
 * next check on the timer. After the packages the chain pauses until the login result event
 * arrives, and onLogin resumes it with the wait for the managers. The content has to be in before
 * makeManagers runs.
 */
#include "game/Backend/Readiness.h"

#include "game/AneWrapper/AdMob.h"
#include "game/Backend/Authentication/AuthenticationManager.h"
#include "game/Backend/Authentication/Events/AuthenticationEvents.h"
#include "game/Backend/Configuration/ConfigurationManager.h"
#include "game/Backend/ContentLoader/ContentLoaderManager.h"
#include "game/Backend/Core.h"
#include "game/Backend/PackageManager/PackageManager.h"
#include "game/Backend/SwrveMetrics/SwrveMetricsManager.h"
#include "runtime/Runtime.h"

namespace game {
namespace {

constexpr double CHECK_MS = 10;
// The message in watchContent spells this time out, so the two have to change together.
constexpr double CONTENT_WATCH_MS = 10'000;

} // namespace

Readiness::Readiness(Steps steps)
    : mSteps(std::move(steps)),
      mTimer(*rt::runtime().loop, CHECK_MS),
      mContentWatch(*rt::runtime().loop, CONTENT_WATCH_MS, 1)
{
    mTimer.onTick(this, [this] { waitForConfiguration(); });
    mTimer.start();
}

void Readiness::waitForConfiguration()
{
    const ConfigurationManager& configuration = *Core::configuration();
    if (!configuration.isReady()) return;
    Core::contentLoader()->requestLoadData();
    rt::log("CONFIGURATION READY");
    mTimer.onTick(this, [this] { waitForContent(); });
    rt::log(configuration.assetsLocation());
    if (configuration.isDebug()) watchContent(configuration.assetsLocation());
}

void Readiness::watchContent(const std::string& location)
{
    // The location is captured by value, because the callback runs long after this call has
    // returned.
    mContentWatch.onTick(
        this, [location] { rt::log("failed to load content after 10 seconds, check you cdnLocation:" + location); });
    mContentWatch.start();
}

void Readiness::waitForContent()
{
    if (!Core::contentLoader()->isReady()) return;
    mContentWatch.stop();
    rt::log("CONTENT READY");
    mSteps.makeManagers();
    rt::log("managers initialized");
    mTimer.onTick(this, [this] { waitForPackages(); });
}

void Readiness::waitForPackages()
{
    if (!Core::packageManager()->isReady()) return;
    rt::log("PACKAGE MANAGER READY");
    // Only the listener is dropped here. The timer isn't stopped, because onLogin sets a new
    // listener without calling start.
    mTimer.clearListener();
    // Registered before coreReady is scheduled, so that the result of the login it permits finds
    // its listener.
    Core::authentication()->addEventListener(AuthenticationEvents::LOGIN_RESULT_EVENT_INTERNAL, this,
                                             &Readiness::onLogin);
    rt::runtime().loop->after(1, this, mSteps.coreReady);
}

void Readiness::onLogin()
{
    mTimer.onTick(this, [this] { waitForManagers(); });
}

void Readiness::waitForManagers()
{
    if (!mSteps.managersAreReady()) return;
    rt::log("MANAGERS READY - POST LOGIN");
    mTimer.clearListener();
    mTimer.stop();
    // First the interface is built, then the events that it must not miss are played.
    Core::authentication()->dispatchAppLoginEvent();
    BaseDispatcher::playAllQueuedEvents();
    AdMob::saveAdvertiserIdToUserStorage();
    AdMob::registerAdMobInstall();
    Core::swrveMetrics()->reportAdvertiserID();
}

} // namespace game
