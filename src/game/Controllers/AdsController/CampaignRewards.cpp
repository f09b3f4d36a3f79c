// A campaign's rewards: asked of the server, again after a failure, and reported.
#include "game/Backend/Error/Reporter.h"
#include "game/Backend/FlurryMetrics/FlurryMetricsManager.h"
#include "game/Backend/SwrveMetrics/SwrveMetricsManager.h"
#include "game/BackendInterfaces/IErrorManager.h"
#include "game/Controllers/AdsController/Campaign.h"
#include "game/Controllers/AdsController/Promotions/AdPromotionBase.h"
#include "game/Controllers/AdsController/Rewards/ItemReward.h"
#include "game/Controllers/AdsController/Rewards/SpeedupClientReward.h"
#include "game/Controllers/AdsController/Rewards/SpeedupReward.h"
#include "game/QWBackend.h"
#include "game/utils/BaseJsonContainer.h"
#include "runtime/Runtime.h"

namespace game {
namespace {

// Reported as the value of a watched ad when the campaign's settings have no reportCurrencyValue.
constexpr double DEFAULT_VALUE = 100;

std::unique_ptr<Reward> makeReward(const std::string& type, const rt::Json& params)
{
    if (type == "Item") return std::make_unique<ItemReward>(params);
    if (type == "ItemClient") return std::make_unique<ItemClientReward>(params);
    if (type == "Speedup") return std::make_unique<SpeedupReward>(params);
    if (type == "SpeedupClient") return std::make_unique<SpeedupClientReward>(params);
    return nullptr;
}

} // namespace

// The grant goes into mGrants before the first attempt, because that list is what owns it: the
// callbacks made in attempt hold only a weak pointer. It stays there through failures and waiting
// times until forget takes it out. An unknown reward type is reported and nothing is stored.
void Campaign::grant(rt::Json rewardParams)
{
    const std::string& type = mParams["reward"]["type"].asText();
    std::unique_ptr<Reward> reward = makeReward(type, rewardParams);
    if (!reward) return QWBackend::error()->reportError("Error", "unknown reward '" + type + "'");
    mGrants.push_back(std::make_shared<Grant>(std::move(reward), std::move(rewardParams)));
    attempt(mGrants.back());
}

void Campaign::attempt(const std::shared_ptr<Grant>& grant)
{
    // The grant owns the reward, and the reward owns its callbacks. A shared pointer in them would
    // close a circle, and the grant would never be freed.
    const std::weak_ptr<Grant> asked = grant; // it keeps the callbacks itself
    grant->reward->reward([this, asked] { onGranted(asked.lock()); }, [this, asked] { onGrantFailed(asked.lock()); });
}

void Campaign::onGranted(const std::shared_ptr<Grant>& grant)
{
    forget(grant);
    Reporter::instance().forceReport(ReportEnum::AD_REWARDED, {mParams["name"].asText()});
    if (!mParams.has("reportCurrencyName")) return;
    const bool hasValue = mParams.has("reportCurrencyValue");
    // The two metrics get different figures. With a reportCurrencyValue of 0.02, Swrve is sent
    // 0.02 * 1000 = 20 and Flurry the plain 0.02. Without the setting, Swrve is sent 100 and
    // Flurry's event has no revenue at all.
    const double revenue = mParams["reportCurrencyValue"].asNumber();
    Core::swrveMetrics()->reportWatchPromotion(
        promotionType(), mActiveTrigger, mParams["reportCurrencyName"].asText(), grant->params["itemId"].asText(),
        BaseJsonContainer::toNumber(grant->params["amount"]), hasValue ? revenue * 1000 : DEFAULT_VALUE);
    rt::Json event = rt::Json::object({{"type", promotionType()}, {"trigger", mActiveTrigger}});
    if (hasValue) event.set("revenue", revenue);
    Core::flurryMetrics()->sendEvent("AD_COMPLETE", event);
}

void Campaign::onGrantFailed(const std::shared_ptr<Grant>& grant)
{
    ++grant->failedAttempts;
    // The first attempt counts too: with maxNumRetries at 3, the first and second failures each
    // lead to another attempt, and the third gives up. Without a timeout setting the first failure
    // is final.
    if (!mParams.has("timeout") || grant->failedAttempts >= mParams["maxNumRetries"].asNumber()) return forget(grant);
    rt::runtime().loop->after(mParams["timeout"].asNumber(), this, [this, grant] { attempt(grant); });
}

// Later: the reward is still busy with its answer.
void Campaign::forget(const std::shared_ptr<Grant>& grant)
{
    // Compares pointers, so only this grant goes and others still waiting for their answer stay.
    rt::runtime().loop->post(this, [this, grant] { std::erase(mGrants, grant); });
}

} // namespace game
