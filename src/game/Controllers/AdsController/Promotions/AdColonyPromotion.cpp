/*
 * Shows AdColony videos for a campaign and turns the network's status events into its reports.
 * Availability is polled on a timer, from construction and again after each finished video, and
 * the last answer is kept in mIsAvailable. open marks this promotion as the one showing, and
 * onStatus acts only while that mark is set.
 */
#include "game/Controllers/AdsController/Promotions/AdColonyPromotion.h"

#include "runtime/Runtime.h"
#include "runtime/data/Text.h"
#include "runtime/services/Services.h"

namespace game {
namespace {

constexpr double RETRY_MS = 500;

} // namespace

AdColonyPromotion::AdColonyPromotion(std::string campaignName, rt::Json params, AdReports reports)
    : AdPromotionBase(std::move(campaignName), std::move(params), std::move(reports)),
      mNetwork(AdColonyExtension::instance())
{
    if (!mNetwork) return;
    mNetwork->create(setting("appId"), setting("zone"));
    mNetwork->adColonyEventContext().addEventListener("status", this, &AdColonyPromotion::onStatus);
    checkAvailability(NUM_GET_AD_RETRIES);
}

void AdColonyPromotion::checkAvailability(int retries)
{
    mIsAvailable = mNetwork->isVideoAvailableForZone();
    if (mIsAvailable) return updated();
    // With 7 retries, 500 ms apart, the last check comes about 3.5 seconds after the first. Then
    // mIsAvailable stays false until another video of this promotion has finished.
    if (retries > 0) rt::runtime().loop->after(RETRY_MS, this, [this, retries] { checkAvailability(retries - 1); });
}

void AdColonyPromotion::open(const rt::Json&)
{
    mActive = true;
    mNetwork->showAd();
}

// All campaigns of the network hear of every video.
void AdColonyPromotion::onStatus(rt::ServiceEvent& event)
{
    const std::string& code = event["code"];
    if (!mActive || event["level"] != "AdColony" || code.find("AdFinished") == std::string::npos) return;
    checkAvailability(NUM_GET_AD_RETRIES);
    // The second field tells whether the player earned the reward: "AdFinished|true" does,
    // "AdFinished|false" doesn't.
    const std::vector<std::string> fields = rt::split(code, "|");
    if (fields.size() > 1 && fields[1] == "true") rewards();
    mActive = false;
    close();
    updated();
}

} // namespace game
