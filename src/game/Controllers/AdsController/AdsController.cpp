/*
 * Reads the campaigns that suit this device and language and keeps, for each trigger, a list of
 * those that could show something now. A change in a campaign rebuilds the lists, sorts them by
 * priority and announces each trigger's state by an event; showing takes the first of the list. A
 * watched promotion lowers the common day counter and leads to the same rebuild. With ads turned
 * off the lists stay empty and the counter is never made, so lookups must test the list before
 * they touch the counter.
 */
#include "game/Controllers/AdsController/AdsController.h"

#include "game/Application/AppKernel.h"
#include "game/Backend/Configuration/ConfigurationManager.h"
#include "game/Backend/ContentLoader/ContentLoaderManager.h"
#include "game/Backend/Quests/Events/QuestCompleteEvent.h"
#include "game/BackendInterfaces/IQuest.h"
#include "game/Controllers/AdsController/Campaign.h"
#include "game/Controllers/AdsController/CampaingEvent.h"
#include "game/Controllers/QuestController.h"
#include "game/Events/IncentivizedVideoAvailabilityEvent.h"
#include "game/Events/WindowCloseEvent.h"
#include "game/QWBackend.h"
#include "game/utils/GlobalEvents.h"
#include "runtime/Runtime.h"

#include <algorithm>

namespace game {
namespace {

constexpr double VENUE_PAUSE_SECONDS = 300;

// A device can have its own.
const rt::Json& forDevice(const rt::Json& file, const std::string& key)
{
    // If the device were called "x", "settings_x" would be taken before "settings" when the file
    // has both.
    const std::string ofDevice = key + "_" + ConfigurationManager::device();
    return file[file.has(ofDevice) ? ofDevice : key];
}

bool isAllowed(const rt::Json& list, const std::string& value)
{
    // No list at all allows every value, while an empty list allows none.
    return list.isNull() || std::ranges::find(list.items(), rt::Json(value)) != list.items().end();
}

} // namespace

AdsController::AdsController() = default;
AdsController::~AdsController() = default;

void AdsController::init()
{
    loadSettingsFromFile();
    for (const rt::Json& id : Core::contentLoader()->getJsonFileContent("rewardQuests.json")["quests"].items())
        mRewardsQuestsList.push_back(id.asText());
    GlobalEvents::addEventListener(QuestCompleteEvent::QUEST_QUEST_COMPLETE, this, &AdsController::onQuestComplete);
    GlobalEvents::addEventListener(DISPLAY_OFFER_WALL, this, &AdsController::onDisplayOfferWall);
}

void AdsController::loadSettingsFromFile()
{
    const rt::Json& file = Core::contentLoader()->getJsonFileContent("incentivizedVideo.json");
    if (!file.has("settings") || !file.has("campaigns")) return;
    const rt::Json& settings = forDevice(file, "settings");
    if (!settings["enable"].asBool()) return;
    mSettings = settings;
    mDayCounter = std::make_unique<DayCounter>(
        "TOTAL", settings.has("dayLimit") ? std::optional(settings["dayLimit"].asNumber()) : std::nullopt);
    // The file gives seconds, the clock counts in milliseconds: the default of 300 becomes 300000.
    mMinTimeShowAdChangeVenueSeconds = settings["minTimeShowAdChangeVenueSeconds"].asNumber(VENUE_PAUSE_SECONDS) * 1000;
    for (const rt::Json& params : forDevice(file, "campaigns").items()) {
        if (!isCampaignValid(params)) continue;
        // Held by pointer, so that a campaign keeps its address when the vector grows; the lists
        // by trigger store that address.
        Campaign& campaign = *mCampaigns.emplace_back(std::make_unique<Campaign>(params));
        // Listens before init, so that nothing the campaign reports once it is set up gets lost.
        campaign.addEventListener(CampaingEvent::OFFERS_UPDATED, this, &AdsController::checkCampaingsAvailability);
        campaign.addEventListener(CampaingEvent::PROMOTION_WATCHED, this, &AdsController::onPromotionWatched);
        campaign.init();
    }
    checkCampaingsAvailability();
}

bool AdsController::isCampaignValid(const rt::Json& params)
{
    // Campaign reads these five keys without asking whether they are there, so a campaign that
    // lacks one is left out here.
    return isAllowed(params["devices"], ConfigurationManager::device()) &&
           isAllowed(params["languages"], QWBackend::configuration()->language()) && params["enable"].asBool() &&
           std::ranges::all_of(
               std::initializer_list<const char*>{"reward", "trigger", "conditions", "name", "promotion"},
               [&](const char* key) { return params.has(key); });
}

void AdsController::checkCampaingsAvailability()
{
    mCampaignsByTrigger.clear();
    for (const auto& campaign : mCampaigns) {
        if (!campaign->isConditionMet()) continue;
        for (const std::string& trigger : campaign->triggers()) {
            // Makes the list even when the campaign has nothing left, so that the trigger is still
            // announced below, as not available. A campaign whose conditions are not met adds no
            // trigger.
            Campaigns& campaigns = mCampaignsByTrigger[trigger];
            if (campaign->availiblePromotions() > 0) campaigns.push_back(campaign.get());
        }
    }
    std::vector<std::pair<std::string, bool>> availability; // a listener may bring about the next look
    for (auto& [trigger, campaigns] : mCampaignsByTrigger) {
        // Lower numbers come first, and campaigns of equal priority keep their order in the file.
        std::ranges::stable_sort(campaigns, {}, &Campaign::priority);
        availability.emplace_back(trigger, mDayCounter->left() > 0 && !campaigns.empty());
    }
    for (const auto& [trigger, isAvailable] : availability)
        GlobalEvents::dispatchEvent(IncentivizedVideoAvailabilityEvent(trigger, isAvailable));
}

bool AdsController::isPromotionAvailible(const std::string& trigger) const
{
    const auto found = mCampaignsByTrigger.find(trigger);
    if (found == mCampaignsByTrigger.end() || found->second.empty() || mDayCounter->left() <= 0) return false;
    // Holds back this one trigger only. The timer starts at -1, so it blocks nothing until
    // resetVenueTimer has run.
    if (trigger == SWITCHING_VENUE && rt::runtime().clock->now() < mSwitchingVenueTimer) return false;
    // Asked again, because the offers may have changed since the lists were built.
    return found->second.front()->availiblePromotions() > 0;
}

void AdsController::showPromotion(const std::string& trigger, rt::Json params)
{
    if (!isPromotionAvailible(trigger)) return;
    // The campaign learns its trigger from the parameters, which also travel on to the promotion
    // and to the reward.
    params.set("trigger", trigger);
    mCampaignsByTrigger[trigger].front()->show(params);
}

std::string AdsController::getTextForTrigger(const std::string& trigger) const
{
    const auto found = mCampaignsByTrigger.find(trigger);
    if (found == mCampaignsByTrigger.end() || found->second.empty()) return "";
    return found->second.front()->Parameters()["msgText"].asText();
}

const rt::Json& AdsController::getCampaignData(const std::string& campName) const
{
    // Static, since a reference to it is returned and has to outlive the call.
    static const rt::Json none;
    const auto found = std::ranges::find_if(
        mCampaigns, [&](const auto& campaign) { return campaign->Parameters()["name"].asText() == campName; });
    return found == mCampaigns.end() ? none : (*found)->Parameters();
}

bool AdsController::EnableOfferwallButtonOnHUD() const { return mSettings["enableOfferwallButtonOnHUD"].asBool(); }

void AdsController::notifyLevelUp() { showPromotion(LEVEL_UP, rt::Json::object({{"momentId", "leveling up"}})); }

void AdsController::resetVenueTimer()
{
    // At 60000 ms with a pause of 300000, offers for this trigger are held back until 360000.
    mSwitchingVenueTimer = rt::runtime().clock->now() + mMinTimeShowAdChangeVenueSeconds;
}

void AdsController::onPromotionWatched()
{
    // Lowered before the rebuild, so that the watched promotion which uses up the day's limit
    // makes all triggers unavailable at once.
    mDayCounter->decrease();
    checkCampaingsAvailability();
}

// At a chapter's end another window comes first.
void AdsController::onQuestComplete(QuestCompleteEvent& event)
{
    const std::string& id = event.quest().questId();
    if (std::ranges::find(mRewardsQuestsList, id) == mRewardsQuestsList.end()) return;
    if (!AppKernel::quest()->isEndOfChapterQuest(id)) return showPromotion(FINISH_QUEST);
    GlobalEvents::addEventListener(WindowCloseEvent::ON_END_CHAPTER_WINDOW_CLOSE, this,
                                   &AdsController::onEndChapterWindowClose);
}

void AdsController::onEndChapterWindowClose()
{
    // Listens for one window only: otherwise the end of a later chapter would offer an ad even if
    // its quest is not on the list.
    GlobalEvents::removeEventListener(WindowCloseEvent::ON_END_CHAPTER_WINDOW_CLOSE, this,
                                      &AdsController::onEndChapterWindowClose);
    showPromotion(FINISH_QUEST);
}

} // namespace game
