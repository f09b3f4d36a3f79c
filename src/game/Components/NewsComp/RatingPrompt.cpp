/*
 * Decides whether to ask for a rating and keeps the answer in the local store. The STATE entry
 * takes one of three forms: "false" after a refusal, "true:" with a date after a rating, or a bare
 * date until which the player is left alone. answer() writes it, and isDue() reads it after
 * checking the settings, the sessions and the days passed.
 */
#include "game/Components/NewsComp/RatingPrompt.h"

#include "game/Controllers/AdsController/Rewards/ItemClientReward.h"
#include "game/QWBackend.h"
#include "game/Storage/ILocalStoreWrapper.h"
#include "game/utils/DateText.h"
#include "game/utils/URLTranslator.h"
#include "runtime/Runtime.h"

namespace game {
namespace {

constexpr const char* STATE = "QW::APP::RATEBOX";
constexpr const char* FIRST_LAUNCH = "QW::APP::RATEBOX_FIRSTLAUNCHED";
constexpr const char* RATED = "true:"; // and when
constexpr const char* NEVER = "false";
constexpr double USUAL_SESSIONS = 5, USUAL_DAYS = 5;

double utcNow() { return rt::runtime().clock->utc(); }

} // namespace

RatingPrompt::RatingPrompt(const rt::Json& settings) : mSettings(settings) {}
RatingPrompt::~RatingPrompt() = default;

bool RatingPrompt::isDue(int sessionCount) const
{
    if (!mSettings["rateboxEnabled"].asBool()) return false;
    if (sessionCount < mSettings["rateboxMinSessions"].asNumber(USUAL_SESSIONS)) return false;
    ILocalStoreWrapper& store = *QWBackend::localStore();
    // Written once, by the first check that gets past the session minimum, so the days below count
    // from that check.
    if (!store.read(FIRST_LAUNCH)) store.write(FIRST_LAUNCH, dateText(utcNow()));
    // Without a number in the settings there is no wait. With 5 days and a stored 10 March, the
    // answer is no until 15 March. A stored date that can't be read doesn't hold the prompt back.
    if (const rt::Json& days = mSettings["rateboxMinDays"]; days.isNumber()) {
        const auto first = parseDate(store.read(FIRST_LAUNCH).value_or(""));
        if (first && utcNow() < addDays(*first, days.asNumber())) return false;
    }
    const auto state = store.read(STATE);
    return !state || isAskedAgain(*state);
}

bool RatingPrompt::isAskedAgain(const std::string& state) const
{
    if (state.find(NEVER) != std::string::npos) return false;
    if (state.starts_with(RATED)) {
        const auto rated = parseDate(state.substr(std::string_view(RATED).size()));
        const auto limit = parseDate(mSettings["rateboxAskIfRatedBefore"].asText());
        // With a limit of 1 May, someone who rated on 20 April is asked again, but not someone who
        // rated on 2 May. Without a limit nobody is asked twice.
        return rated && limit && *rated <= *limit;
    }
    const auto date = parseDate(state);
    // A date that can't be read counts as no.
    return date && utcNow() >= *date;
}

void RatingPrompt::answer(const std::string& answer)
{
    ILocalStoreWrapper& store = *QWBackend::localStore();
    if (answer == "rate")
        rate();
    else if (answer == "later")
        store.write(STATE, dateText(addDays(utcNow(), mSettings["rateboxDaysUntilReAsk"].asNumber(USUAL_DAYS))));
    else if (answer == "wontrate")
        store.write(STATE, NEVER);
}

void RatingPrompt::rate()
{
    const auto limit = parseDate(mSettings["rateboxAskIfRatedBefore"].asText());
    // The day after the limit is stored, not today, so the present limit can't match whatever the
    // clock says. Only a later limit brings the question back.
    QWBackend::localStore()->write(STATE, RATED + dateText(limit ? addDays(*limit, 1) : utcNow()));
    if (mSettings.has("rateboxRewardItemID") && mSettings.has("rateboxRewardCount")) grantReward();
    rt::runtime().openUrl(URLTranslator::getExteralUrsl("AppPage"));
}

void RatingPrompt::grantReward()
{
    // Kept in a member because the outcome is reported through callbacks, which may come after
    // this call.
    mReward = std::make_unique<ItemClientReward>(
        rt::Json::object({{"itemId", mSettings["rateboxRewardItemID"]}, {"amount", mSettings["rateboxRewardCount"]}}));
    mReward->reward([] { rt::log("reward for rate success"); }, [] { rt::log("reward for rate failed"); });
}

} // namespace game
