#pragma once

#include "runtime/data/Json.h"
#include "runtime/events/Owner.h"

#include <map>
#include <memory>
#include <optional>
#include <string>
#include <vector>

namespace game {

class Campaign;
class DayCounter;
class QuestCompleteEvent;

// Offers the player something for watching an advertisement: at certain moments of the game, the
// triggers, and as long as a campaign has something to offer for them.
class AdsController : public rt::Owner {
public:
    static constexpr const char* DISPLAY_OFFER_WALL = "DISPLAY_OFFER_WALL"; // asks for offers that pay

    static constexpr const char* LEVEL_UP = "levelup";
    static constexpr const char* FINISH_QUEST = "finishquest";
    static constexpr const char* SWITCHING_VENUE = "switchingvenue";
    static constexpr const char* SPEEDUP = "speedup";
    static constexpr const char* OFFER_WALL = "offerwall";
    static constexpr const char* ICON = "icon";

    AdsController();
    ~AdsController() override;
    void init();

    bool isPromotionAvailible(const std::string& trigger) const;
    void showPromotion(const std::string& trigger, rt::Json params = nullptr); // nothing when none is available
    std::string getTextForTrigger(const std::string& trigger) const;           // empty: the asker's own
    const rt::Json& getCampaignData(const std::string& campName) const;        // null for an unknown one
    bool EnableOfferwallButtonOnHUD() const;

    void notifyLevelUp();
    void resetVenueTimer(); // no offer on the way to another room for a while

private:
    using Campaigns = std::vector<Campaign*>;

    void loadSettingsFromFile();
    static bool isCampaignValid(const rt::Json& params);
    void checkCampaingsAvailability();
    void onPromotionWatched();
    void onQuestComplete(QuestCompleteEvent& event);
    void onEndChapterWindowClose();
    void onDisplayOfferWall() { showPromotion(OFFER_WALL); }

    rt::Json mSettings; // null: there are no ads
    std::vector<std::unique_ptr<Campaign>> mCampaigns;
    std::unique_ptr<DayCounter> mDayCounter;              // of all campaigns together
    std::map<std::string, Campaigns> mCampaignsByTrigger; // those with something to offer, best first
    std::vector<std::string> mRewardsQuestsList;
    double mMinTimeShowAdChangeVenueSeconds = -1; // ms
    double mSwitchingVenueTimer = -1;             // ms since start
};

} // namespace game
