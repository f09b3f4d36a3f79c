/*
 * Connects to the offer wall, shows it and turns the points earned there into the game's reward.
 * Points are requested at the start and after each closed wall, and the answer comes later as a
 * "points" event.
 */
#include "game/AneWrapper/TapJoyANE.h"

#include "runtime/Runtime.h"
#include "runtime/data/Text.h"
#include "runtime/services/Services.h"

#include <utility>

namespace game {
namespace {

constexpr const char* OFFER_WALL_VIEW = "0";

} // namespace

TapJoyANE::TapJoyANE() : mNetwork((*rt::runtime().services)["TapJoy"]) {}

void TapJoyANE::create(const std::string& appId, const std::string& secret, AdCallback, AdClosedCallback closeCB,
                       AdCallback rewardCB)
{
    // Stored before the check, so a repeated create() replaces the callbacks without connecting
    // again.
    mOnClosed = std::move(closeCB);
    mOnReward = std::move(rewardCB);
    if (std::exchange(mInitiated, true)) return;
    mNetwork.call("connect", {{"appId", appId}, {"secret", secret}});
    mNetwork.addEventListener("viewClosed", this, &TapJoyANE::onViewClosed);
    mNetwork.addEventListener("points", this, &TapJoyANE::onPoints);
    // Collects what is already on the account, for instance from an earlier session. The listener
    // has to be registered by now.
    mNetwork.call("getPoints");
}

void TapJoyANE::showInterstitial() { mNetwork.call("showOffers"); }

void TapJoyANE::onViewClosed(rt::ServiceEvent& event)
{
    if (event["type"] != OFFER_WALL_VIEW) return;
    mNetwork.call("getPoints");
    // Reports the close itself with no amount; a second call with the amount follows if the
    // balance is positive.
    mOnClosed(0);
}

// Whatever the player has earned there is spent at once and becomes the game's reward.
void TapJoyANE::onPoints(rt::ServiceEvent& event)
{
    // Fractions are cut off: "12.7" spends 12 and closes with 12, while "0.5" gives 0 and ends
    // below.
    const int total = static_cast<int>(rt::textToNumber(event["total"]));
    if (total <= 0) return;
    // Spent before the reward is given, so that the next request doesn't count the same points
    // again.
    mNetwork.call("spendPoints", {{"points", std::to_string(total)}});
    mOnReward();
    mOnClosed(total);
}

} // namespace game
