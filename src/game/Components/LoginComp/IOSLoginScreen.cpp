/*
 * Logs the player in with what the device has stored, or registers a new account when nothing is
 * stored. The constructor sends the first request, and the events of the authentication manager
 * drive the rest: success stores the credentials and sets up push messages, while refused
 * credentials lead to the second store, a new account or an error. mCurrent holds the pair being
 * tried and mAttempt tells which store it came from, so both must be set before a result arrives.
 */
#include "game/Components/LoginComp/IOSLoginScreen.h"

#include "game/AneWrapper/MobileAppTrackingExtension.h"
#include "game/Backend/Authentication/AuthenticationManager.h"
#include "game/Backend/Authentication/Events/LoginResultEvent.h"
#include "game/Backend/Authentication/Events/RegisterErrorEvent.h"
#include "game/Backend/Configuration/ConfigurationManager.h"
#include "game/Backend/SwrveMetrics/SwrveMetricsManager.h"
#include "game/BackendInterfaces/IErrorManager.h"
#include "game/BackendInterfaces/IPushNotifications.h"
#include "game/Events/LoginEvents.h"
#include "game/QWBackend.h"
#include "game/utils/EnableFeatures.h"
#include "game/utils/GlobalEvents.h"
#include "runtime/Runtime.h"
#include "runtime/data/Text.h"
#include "runtime/display/DisplayObjectContainer.h"

namespace game {
namespace {

constexpr const char* NEW_ACCOUNT = "UUID"; // the server gives the real name

std::string newPassword()
{
    rt::Runtime& runtime = rt::runtime();
    const std::string seed = rt::numberToText(runtime.clock->utc()) + "-" + rt::numberToText(runtime.randomNumber()) +
                             "-" + rt::numberToText(runtime.clock->now());
    return rt::md5Hex(rt::asBytes(seed)).substr(0, 8);
}

} // namespace

IOSLoginScreen::IOSLoginScreen() : mClip(std::make_shared<rt::Sprite>())
{
    IAuthenticationManager& authentication = *QWBackend::authentication();
    authentication.addEventListener(AuthenticationEvents::LOGIN_RESULT_EVENT, this, &IOSLoginScreen::onLoginResult);
    authentication.addEventListener(AuthenticationEvents::REGISTER_ERROR_EVENT, this, &IOSLoginScreen::onRegisterError);
    // Comes after the listeners, so that no result of the first request can be missed.
    start();
}

void IOSLoginScreen::terminate()
{
    IAuthenticationManager& authentication = *QWBackend::authentication();
    authentication.removeEventListener(AuthenticationEvents::LOGIN_RESULT_EVENT, this, &IOSLoginScreen::onLoginResult);
    authentication.removeEventListener(AuthenticationEvents::REGISTER_ERROR_EVENT, this,
                                       &IOSLoginScreen::onRegisterError);
}

// Takes the first complete pair in the order primary, secondary, legacy. With unique login off,
// primary already reads the legacy record, so the branch for returning users is reached only with
// unique login on.
void IOSLoginScreen::start()
{
    if (const auto stored = mStored.primary()) return login(*stored, Attempt::primary);
    if (const auto stored = mStored.secondary(); stored && EnableFeatures::tryToLoginFromSecondaryStorage)
        return login(*stored, Attempt::secondary);
    if (const auto stored = mStored.legacy()) {
        GlobalEvents::dispatch(LoginEvents::LOGIN_RETURNING_USER);
        // Counts as a primary attempt. After a success the pair is saved to the newer stores,
        // where the next start finds it first.
        return login(*stored, Attempt::primary);
    }
    registerDevice();
}

void IOSLoginScreen::login(Credentials credentials, Attempt attempt)
{
    mCurrent = std::move(credentials);
    mAttempt = attempt;
    QWBackend::authentication()->requestLogin(AuthenticationManager::LOGIN_UNP, mCurrent.userName, mCurrent.password);
}

void IOSLoginScreen::registerDevice()
{
    // The empty name marks a registration: succeed recognises a new account by it and fills in the
    // name that the server gave.
    mCurrent = {"", newPassword()};
    QWBackend::authentication()->requestRegisterUser(NEW_ACCOUNT, mCurrent.password,
                                                     AuthenticationManager::PLACEHOLDER_EMAIL);
}

// Only credentials that were refused lead to another pair or a new account. After other failures
// the stored ones are kept and an error is shown.
void IOSLoginScreen::onLoginResult(LoginResultEvent& event)
{
    if (event.isLoginSuccessful())
        succeed(event.userName());
    else if (event.isInvalidCredentials())
        onWrongCredentials();
    else
        QWBackend::error()->dispachError("ERROR_WRONG_PASSWORD"); // the account may well be good
}

void IOSLoginScreen::onWrongCredentials()
{
    // The second store is the last one to be tried, so from here it goes on to a new account or to
    // fail, never back to a stored pair.
    if (mAttempt == Attempt::secondary)
        return EnableFeatures::regsiterIfFailToLoginFromSecondaryStorage ? registerDevice() : fail();
    const auto second = mStored.secondary();
    // A second pair equal to the first would only be refused again. This also rules out a second
    // try with unique login off, where both come from the same record.
    if (second && second != mStored.primary() && EnableFeatures::tryToLoginFromSecondaryStorage)
        login(*second, Attempt::secondary);
    else
        fail();
}

// Debug and QA builds get a new account even with the feature off; otherwise the player sees an
// error and nothing stored is changed.
void IOSLoginScreen::fail()
{
    const ConfigurationManager& configuration = *QWBackend::configuration();
    if (EnableFeatures::registerOnFail || configuration.isDebug() || configuration.isQA())
        registerDevice();
    else
        QWBackend::error()->dispachError("ERROR_WRONG_PASSWORD");
}

// Without an account there is nobody to log in.
void IOSLoginScreen::onRegisterError(RegisterErrorEvent&) { QWBackend::error()->dispachError("ERROR_WRONG_PASSWORD"); }

void IOSLoginScreen::succeed(const std::string& userName)
{
    MobileAppTrackingExtension* tracker = MobileAppTrackingExtension::instance();
    // Must come before the steps below, since storing, push messages and tracking all need the
    // final name.
    if (mCurrent.userName.empty()) {
        mCurrent.userName = userName;
        QWBackend::swrveMetrics()->reportNewUser();
        if (tracker) tracker->setIsNewUser(true);
    }
    // Stored before the success is announced, so whatever reacts to it finds the first try at
    // writing already made.
    mStored.save(mCurrent, mAttempt == Attempt::secondary);
    setUpPush();
    if (tracker) tracker->trackUser(mCurrent.userName);
    GlobalEvents::dispatch(LoginEvents::LOGIN_SUCCESS);
    if (QWBackend::push()) QWBackend::push()->setUsername(mCurrent.userName);
}

void IOSLoginScreen::setUpPush()
{
    const ConfigurationManager& configuration = *QWBackend::configuration();
    IPushNotifications* push = QWBackend::push();
    if (!configuration.pushEnabled() || !push || !push->isSupported()) return;
    // Listens before the set-up below, so that a token which arrives at once isn't missed. The
    // name is read from mCurrent only when the token comes.
    push->listen(push->TOKEN_REGISTERED(), this, [this](rt::Event& event) {
        const auto& token = dynamic_cast<PushTokenEvent&>(event).token;
        QWBackend::authentication()->registerPushToken(mCurrent.userName, token, "1");
    });
    // The listener stays even if notifications aren't available now, so a token that comes later
    // is still registered.
    if (!push->areNotificationsAvailable()) return;
    if (configuration.useUrbanairship())
        push->setupUrbanAirship(configuration.AIRSHIP_KEY(), configuration.AIRSHIP_SECRET(),
                                configuration.GCM_PROJECT_NUMBER());
    else
        push->setupManual(configuration.GCM_PROJECT_NUMBER());
}

} // namespace game
