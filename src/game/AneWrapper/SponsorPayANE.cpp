/*
 * Starts the network once and keeps asking it for offers. An "offers" event makes ads available,
 * showAd() stores the callbacks and opens one, and the end of the activity settles them and asks
 * for the next offers.
 */
#include "game/AneWrapper/SponsorPayANE.h"

#include "game/BackendInterfaces/IAuthenticationManager.h"
#include "game/QWBackend.h"
#include "runtime/Runtime.h"
#include "runtime/services/Services.h"

namespace game {

SponsorPayANE::SponsorPayANE() : mNetwork((*rt::runtime().services)["SponsorPay"]) {}

void SponsorPayANE::create(const std::string& appId, const std::string& appSecret, AdCallback onAdAvailabilityUpdateCB)
{
    if (mInitiated) return;
    mOnAvailability = std::move(onAdAvailabilityUpdateCB);
    mNetwork.addEventListener("offers", this, &SponsorPayANE::onOffers);
    mNetwork.addEventListener("activityEnded", this, &SponsorPayANE::onActivityEnded);
    // The user name is read once, here, so the player has to be logged in by now; a later change
    // isn't passed on.
    mNetwork.call(
        "start",
        {{"appId", appId}, {"userId", QWBackend::authentication()->getUsername()}, {"securityToken", appSecret}});
    mInitiated = true;
    requestOffers();
}

void SponsorPayANE::requestOffers()
{
    rt::ServiceValues values{{"currency", "Currency"}};
    // The key is left out while the service has no credentials, instead of being sent empty.
    if (const std::string& credentials = mNetwork.state("credentials"); !credentials.empty())
        values["credentials"] = credentials;
    mNetwork.call("requestOffers", std::move(values));
}

void SponsorPayANE::showAd(AdCallback onUserCreditedCallback, AdCallback onAdClosed)
{
    mOnCredited = std::move(onUserCreditedCallback);
    mOnClosed = std::move(onAdClosed);
    if (mInitiated) mNetwork.call("showOffer");
}

void SponsorPayANE::onOffers(rt::ServiceEvent& event)
{
    // A negative answer is ignored and doesn't take back an earlier availability.
    if (event["available"] != "true") return;
    mIsAvailable = true;
    mOnAvailability();
}

void SponsorPayANE::onActivityEnded(rt::ServiceEvent& event)
{
    // "CLOSE_FINISHED" credits and then closes, "CLOSE_ABORTED" just closes. Other results leave
    // the callbacks waiting and request nothing.
    const bool isComplete = event["result"] == "CLOSE_FINISHED";
    if ((!isComplete && event["result"] != "CLOSE_ABORTED") || !mOnClosed) return;
    if (isComplete) mOnCredited();
    mOnClosed();
    requestOffers();
}

} // namespace game
