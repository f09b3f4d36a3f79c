/*
 * Starts the network once, reports moments to it and settles the two callbacks of the latest
 * moment when content arrives.
 */
#include "game/AneWrapper/KiipANE.h"

#include "runtime/Runtime.h"
#include "runtime/data/Text.h"
#include "runtime/services/Services.h"

#include <utility>

namespace game {

KiipANE::KiipANE() : mNetwork((*rt::runtime().services)["Kiip"]) {}

// Its availability never changes.
void KiipANE::create(const std::string& appId, const std::string& appSecret, AdCallback)
{
    // The support check comes first, so on other platforms mInitiated stays false and saveMoment()
    // sends nothing. A second create() also ends here.
    if (!mNetwork.supported() || std::exchange(mInitiated, true)) return;
    mNetwork.addEventListener("contentReceived", this, &KiipANE::onContentReceived);
    mNetwork.call("start", {{"appId", appId}, {"secret", appSecret}});
}

void KiipANE::saveMoment(const std::string& momentId, AdCallback onUserCreditedCallback, AdCallback onAdClosed)
{
    mOnCredited = std::move(onUserCreditedCallback);
    mOnClosed = std::move(onAdClosed);
    if (mInitiated) mNetwork.call("saveMoment", {{"id", momentId}, {"value", "10"}});
}

void KiipANE::onContentReceived(rt::ServiceEvent& event)
{
    // Content that comes before the first saveMoment() is ignored. Afterwards a quantity of "5"
    // credits and then closes, while "0" just closes.
    if (!mOnClosed) return;
    if (rt::textToNumber(event["quantity"]) > 0) mOnCredited();
    mOnClosed();
}

} // namespace game
