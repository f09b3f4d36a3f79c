/*
 * Runs one advertising campaign: asks a promotion for offers, opens it and grants the reward when
 * it closes as rewarded. The promotion answers through the callbacks given to it in init, and the
 * campaign passes the news on to its listeners as events. mActive spans the time from show until
 * the ad is rewarded or closed, and keeps a second ad from starting meanwhile. What is on offer
 * depends on the conditions, the campaign's own day counter and the promotion together.
 */
#include "game/Controllers/AdsController/Campaign.h"

#include "game/Backend/Configuration/ConfigurationManager.h"
#include "game/Backend/Error/Reporter.h"
#include "game/Backend/FlurryMetrics/FlurryMetricsManager.h"
#include "game/Backend/InAppPurchase/Events/PurchaseResultEvent.h"
#include "game/Backend/UserLevel/Events/UserLevelUpEvent.h"
#include "game/Backend/UserStorage/UserStorage.h"
#include "game/BackendInterfaces/IErrorManager.h"
#include "game/BackendInterfaces/IInAppPurchaseManager.h"
#include "game/BackendInterfaces/IUserLevelManager.h"
#include "game/Controllers/AdsController/CampaingEvent.h"
#include "game/Controllers/AdsController/Promotions/Promotions.h"
#include "game/Controllers/AdsController/Rewards/Reward.h"
#include "game/Controllers/SoundController.h"
#include "game/QWBackend.h"
#include "game/utils/GlobalEvents.h"
#include "runtime/Runtime.h"
#include "runtime/display/Stage.h"

#include <algorithm>
#include <utility>

namespace game {
namespace {

std::optional<double> limitOf(const rt::Json& params)
{
    return params.has("dayLimit") ? std::optional(params["dayLimit"].asNumber()) : std::nullopt;
}

// An empty list matches no device, so callers first ask whether there is a list.
bool isThisDevice(const rt::Json& devices)
{
    return std::ranges::find(devices.items(), rt::Json(ConfigurationManager::device())) != devices.items().end();
}

} // namespace

Campaign::Campaign(rt::Json params)
    : mParams(std::move(params)), mDayCounter(mParams["name"].asText(), limitOf(mParams))
{
}

Campaign::~Campaign() = default;

void Campaign::init()
{
    mPromotion = makePromotion(promotionType(), mParams["name"].asText(), mParams["promotion"],
                               {.rewarded = [this] { onRewarded(); },
                                .closed = [this](bool isRewarded, int amount) { onClosed(isRewarded, amount); },
                                .updated = [this] { onUpdated(); }});
    // The campaign stays in place without a promotion, but then offers 0, so it is not chosen to
    // be shown.
    if (!mPromotion) QWBackend::error()->reportError("Warning", "unknown ad network '" + promotionType() + "'");
    if (!isConditionMet()) watchConditions();
}

std::vector<std::string> Campaign::triggers() const
{
    const rt::Json& trigger = mParams["trigger"];
    if (trigger.isText()) return {trigger.asText()};
    std::vector<std::string> triggers;
    for (const rt::Json& one : trigger.items()) triggers.push_back(one.asText());
    return triggers;
}

double Campaign::availiblePromotions() const
{
    // With 3 left today and 5 from the network, 3 are on offer.
    return mPromotion && isConditionMet() ? std::min<double>(mDayCounter.left(), mPromotion->availiblePromotions()) : 0;
}

bool Campaign::isConditionMet() const
{
    const rt::Json& conditions = mParams["conditions"];
    if (conditions.has("devices") && !isThisDevice(conditions["devices"])) return false;
    if (conditions.has("userPaying") &&
        conditions["userPaying"] != QWBackend::userStorage()->userData()["havePurchases"])
        return false;
    return QWBackend::userLevel()->userLevel() >= conditions["minLevel"].asNumber();
}

// Waits only for what can still change, the level and the purchases. Called when the conditions
// are not met at the start.
void Campaign::watchConditions()
{
    const rt::Json& conditions = mParams["conditions"];
    if (conditions.has("devices") && !isThisDevice(conditions["devices"])) return; // never
    if (conditions.has("minLevel"))
        QWBackend::userLevel()->addEventListener(UserLevelEvents::LEVEL_UP_EVENT, this, &Campaign::checkConditions);
    if (conditions.has("userPaying"))
        QWBackend::inAppPurchase()->addEventListener(PurchaseResultEvent::ON_PURCHASE_RESULT, this,
                                                     &Campaign::checkConditions);
}

void Campaign::checkConditions()
{
    // With both a level and a purchase demanded, the first event may not be enough; the listeners
    // stay until everything holds, and then both go.
    if (!isConditionMet()) return;
    QWBackend::userLevel()->removeEventListener(UserLevelEvents::LEVEL_UP_EVENT, this, &Campaign::checkConditions);
    QWBackend::inAppPurchase()->removeEventListener(PurchaseResultEvent::ON_PURCHASE_RESULT, this,
                                                    &Campaign::checkConditions);
    onUpdated();
}

void Campaign::show(const rt::Json& extraParams)
{
    mActiveTrigger = extraParams["trigger"].asText();
    if (mActive) return;
    Reporter::instance().forceReport(ReportEnum::AD_STARTED, {mParams["name"].asText()});
    // Set before open, since the promotion may end within that call. The check after open then
    // skips the stopped rendering and the tap listener, which no later close would undo.
    mActive = true;
    SoundController::suspendAudio(SoundController::Silence::advertisement);
    mCallerParams = extraParams;
    Core::flurryMetrics()->sendEvent("AD_SHOW",
                                     rt::Json::object({{"type", promotionType()}, {"trigger", mActiveTrigger}}));
    mPromotion->open(extraParams);
    if (!mActive) return; // the network had nothing after all
    if (mParams["stopBackgroundRender"].asBool()) GlobalEvents::dispatch("DISABLE_UPDATE_FRAME");
    if (const auto& stage = rt::runtime().stage)
        stage->addEventListener(rt::MouseEvent::MOUSE_DOWN, this, &Campaign::onTap);
}

// An ad covers the game. Whoever can tap the game has none before him, and must not wait for its end.
void Campaign::onTap()
{
    if (mActive) onClosed(false, 0);
}

void Campaign::onRewarded()
{
    // The reward is not granted here but in onClosed. With mActive cleared, a tap that comes
    // before the promotion closes no longer ends it as unrewarded.
    mActive = false;
    dispatchEvent(CampaingEvent(CampaingEvent::PROMOTION_WATCHED, *this));
}

void Campaign::onClosed(bool isRewarded, int amount)
{
    SoundController::resumeAudio(SoundController::Silence::advertisement);
    Reporter::instance().forceReport(ReportEnum::AD_ENDED, {mParams["name"].asText()});
    mActive = false;
    if (const auto& stage = rt::runtime().stage)
        stage->removeEventListener(rt::MouseEvent::MOUSE_DOWN, this, &Campaign::onTap);
    if (mParams["stopBackgroundRender"].asBool()) GlobalEvents::dispatch("ENABLE_UPDATE_FRAME");
    if (!isRewarded) return;

    rt::Json params = mParams["reward"];
    // Later sources win: with an amount of 1 in the campaign's reward and 5 from the network, 5 is
    // granted, unless the caller's parameters name an amount, too. An amount of 0 leaves the
    // campaign's own in place.
    if (amount > 0) params.set("amount", amount);
    for (const auto& [name, value] : mCallerParams.members()) params.set(name, value);
    grant(std::move(params));
    // Lowered before onUpdated, because its listeners ask at once how many promotions are left.
    mDayCounter.decrease();
    onUpdated(); // when that was the last one today, the next campaign has its turn
}

// A network may report before the campaign is set up; the look at all campaigns that follows covers it.
void Campaign::onUpdated()
{
    if (mPromotion) dispatchEvent(CampaingEvent(CampaingEvent::OFFERS_UPDATED, *this));
}

} // namespace game
