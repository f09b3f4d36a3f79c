/*
 * Passes sign-in and achievement requests on to the "googleGames" service and turns its events
 * into the success and failure callbacks inherited from the base. init() has to come before
 * signIn(), because the outcome arrives as an event and not as a return value.
 */
#include "game/AneWrapper/GooglePlayWrapper.h"

#include "runtime/Runtime.h"
#include "runtime/services/Services.h"

namespace game {

GooglePlayWrapper::GooglePlayWrapper() : mService((*rt::runtime().services)["googleGames"]) {}

void GooglePlayWrapper::init()
{
    if (!mService.supported()) return;
    mService.addEventListener("signInSucceeded", this, &GooglePlayWrapper::onSuccess);
    mService.addEventListener("signInFailed", this, &GooglePlayWrapper::onFailure);
    // A dismissed view ends in the same callback as a sign-in, so the receiver has to ask
    // isPlayerSignedIn() to tell them apart.
    mService.addEventListener("viewDismissed", this, &GooglePlayWrapper::onSuccess);
}

bool GooglePlayWrapper::isPlayerSignedIn() const { return mService.supported() && mService.is("signedIn"); }

void GooglePlayWrapper::showAchievements()
{
    if (isPlayerSignedIn()) mService.call("showAchievements");
}

void GooglePlayWrapper::signIn() { mService.call("signIn"); }
void GooglePlayWrapper::signOut() { mService.call("signOut"); }

void GooglePlayWrapper::onSuccess()
{
    if (mSuccessCallback) mSuccessCallback();
}

void GooglePlayWrapper::onFailure()
{
    if (mFailedCallback) mFailedCallback();
}

} // namespace game
