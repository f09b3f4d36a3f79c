/*
 * Registers the player with the offer wall, opens it and pays out the balance that the service
 * reports. Balance checks start in create(), so credits can arrive without the wall being open.
 */
#include "game/AneWrapper/TrialPayANE.h"

#include "game/BackendInterfaces/IAuthenticationManager.h"
#include "game/QWBackend.h"
#include "runtime/Runtime.h"
#include "runtime/data/Text.h"
#include "runtime/services/Services.h"

#include <utility>

namespace game {
namespace {

// Registration, opening and withdrawal must all name the same one.
constexpr const char* TOUCHPOINT = "offerwall";

} // namespace

TrialPayANE::TrialPayANE() : mNetwork((*rt::runtime().services)["TrialPay"]) {}

void TrialPayANE::create(const std::string& appId, const std::string& username, AdCallback, AdClosedCallback closeCB,
                         AdCallback rewardCB)
{
    // A repeated create() still replaces the callbacks, but the registration below happens once.
    mOnClosed = std::move(closeCB);
    mOnReward = std::move(rewardCB);
    if (std::exchange(mInitiated, true)) return;
    // A given user name wins; an empty one is replaced by that of the logged-in player.
    mNetwork.call("register", {{"integrationCode", appId},
                               {"touchpoint", TOUCHPOINT},
                               {"userId", username.empty() ? QWBackend::authentication()->getUsername() : username}});
    mNetwork.addEventListener("closed", this, &TrialPayANE::onClosed);
    mNetwork.addEventListener("balanceUpdated", this, &TrialPayANE::onBalanceUpdated);
    mNetwork.call("startBalanceChecks");
}

void TrialPayANE::showInterstitial() { mNetwork.call("open", {{"touchpoint", TOUCHPOINT}}); }
// The close carries no amount; credits are reported by onBalanceUpdated().
void TrialPayANE::onClosed() { mOnClosed(0); }

void TrialPayANE::onBalanceUpdated()
{
    // Has to be read before the withdrawal below, which empties the account. A balance of "40" is
    // withdrawn, then rewarded, then reported as a close with 40.
    const int credits = static_cast<int>(rt::textToNumber(mNetwork.state("account")));
    mNetwork.call("withdraw", {{"touchpoint", TOUCHPOINT}});
    if (credits <= 0) return;
    mOnReward();
    mOnClosed(credits);
}

} // namespace game
