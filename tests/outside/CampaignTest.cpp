/*
 * Checks how AdsController picks a campaign for a trigger, when it tells that an offer has come or
 * gone, and how views and rewards are counted. The fixture puts two fake networks in place of the
 * real ones and records the last availability told for each trigger. A test writes its campaigns
 * through begin(), asks for promotions and then plays the network's part by calling the callbacks
 * that the fake has kept. The last test uses DayCounter directly, with no campaigns.
 */
#include "OutsideFixture.h"
#include "game/AneWrapper/SponsorPayExtension.h"
#include "game/AneWrapper/TapJoyExtension.h"
#include "game/Backend/UserStorage/UserStorage.h"
#include "game/Controllers/AdsController/AdsController.h"
#include "game/Controllers/AdsController/DayCounter.h"
#include "game/Controllers/SoundController.h"
#include "game/Events/IncentivizedVideoAvailabilityEvent.h"
#include "game/utils/GlobalEvents.h"
#include "runtime/sound/MixerDevice.h"

using namespace game;
using testing::ElementsAre;

namespace {

// A network that the test answers for.
struct Network : SponsorPayExtension {
    void create(const std::string&, const std::string&, AdCallback updated) override { onUpdated = std::move(updated); }
    bool isAdAvailable() const override { return isAvailable; }
    void showAd(AdCallback credited, AdCallback closed) override
    {
        // The callbacks are only kept, so the film stays open until the test calls finish().
        ++shown;
        onCredited = std::move(credited);
        onClosed = std::move(closed);
    }
    // Credit comes before closing, the same order that SponsorPayANE keeps.
    void finish(bool isRewarded)
    {
        if (isRewarded) onCredited();
        onClosed();
    }
    bool isAvailable = true;
    int shown = 0;
    AdCallback onUpdated, onCredited, onClosed;
};

// Drops its callbacks, so a wall once shown never reports a reward or that it has closed.
struct Wall : TapJoyExtension {
    void create(const std::string&, const std::string&, AdCallback, AdClosedCallback, AdCallback) override {}
    bool isSupported() const override { return true; }
    bool isAdAvailable() const override { return true; }
    void showInterstitial() override { ++shown; }
    int shown = 0;
};

class CampaignTest : public OutsideTest {
protected:
    CampaignTest()
    {
        runtime.sound = std::make_shared<rt::MixerDevice>(clock, folder / "sounds", rt::MixerDevice::Output::none);
        SponsorPayExtension::setInstance(std::make_unique<Network>());
        TapJoyExtension::setInstance(std::make_unique<Wall>());
        GlobalEvents::listen(IncentivizedVideoAvailabilityEvent::TYPE, &owner, [this](rt::Event& event) {
            const auto& offer = dynamic_cast<IncentivizedVideoAvailabilityEvent&>(event);
            offers[offer.resource()] = offer.isAvailable();
        });
    }
    // The instances and the sound are static and would live on into the next test.
    ~CampaignTest() override
    {
        SponsorPayExtension::setInstance(nullptr);
        TapJoyExtension::setInstance(nullptr);
        SoundController::reset();
    }

    // The file has to be in place before login(), and the controller is started only once the
    // player is there. Settings turn ads on unless a test says otherwise.
    void begin(const std::string& campaigns, const std::string& settings = R"({"enable": true})")
    {
        shared["incentivizedVideo.json"] = R"({"settings": )" + settings + R"(, "campaigns": [)" + campaigns + "]}";
        login();
        ads.init();
    }
    // The last argument is raw JSON for the remaining fields, without a comma at either end, such
    // as "trigger": "icon", "conditions": {}. The reward is one axe in each campaign.
    static std::string campaign(const std::string& name, const std::string& network, const std::string& more)
    {
        return R"({"name": ")" + name + R"(", "enable": true, "promotion": {"type": ")" + network +
               R"("}, "reward": {"type": "Item", "itemId": "axe", "amount": 1}, )" + more + "}";
    }
    // The cast holds only while the fake set by the constructor is still the instance.
    static Network& network() { return static_cast<Network&>(*SponsorPayExtension::instance()); }
    static Wall& wall() { return static_cast<Wall&>(*TapJoyExtension::instance()); }

    AdsController ads;
    std::map<std::string, bool> offers; // as last told
};

TEST_F(CampaignTest, TheLowestPriorityComesFirstAsLongAsItHasSomething)
{
    begin(campaign("films", "SponsorPay", R"("trigger": ["icon", "energy"], "priority": 1, "conditions": {})") + "," +
          campaign("wall", "TapJoy", R"("trigger": "icon", "priority": 2, "conditions": {})") + "," +
          campaign("unknown", "Nobody", R"("trigger": "levelup", "conditions": {})"));
    // A trigger counts as available if one of its campaigns can show something. "levelup" has only
    // a campaign of a network that doesn't exist, so it is told as false.
    EXPECT_EQ(offers, (std::map<std::string, bool>{{"energy", true}, {"icon", true}, {"levelup", false}}));
    ads.showPromotion("icon");
    EXPECT_EQ(network().shown, 1);
    ads.showPromotion("icon");
    EXPECT_EQ(network().shown, 1) << "it is still showing";
    network().finish(false);

    // The change takes effect when the network calls back. "energy" had only the films and is
    // lost, while "icon" falls back to the wall with priority 2.
    network().isAvailable = false;
    network().onUpdated();
    EXPECT_EQ(offers, (std::map<std::string, bool>{{"energy", false}, {"icon", true}, {"levelup", false}}));
    ads.showPromotion("icon");
    EXPECT_EQ(wall().shown, 1);
}

TEST_F(CampaignTest, ConditionsOpenACampaignOnceTheyHold)
{
    begin(campaign("films", "SponsorPay", R"("trigger": "icon", "conditions": {"minLevel": 2, "userPaying": false})"));
    EXPECT_FALSE(ads.isPromotionAvailible("icon"));
    // 100 XP are enough for level 2. The first check reads what the event told, the second asks
    // the controller, so both ways have to agree.
    Core::inventory()->setItemCount("XP", 100);
    EXPECT_TRUE(offers["icon"]);
    EXPECT_TRUE(ads.isPromotionAvailible("icon"));
    Core::userStorage()->userData().set("havePurchases", true);
    EXPECT_FALSE(ads.isPromotionAvailible("icon"));
}

TEST_F(CampaignTest, ADaysViewsAreCountedAndAFailedRewardIsTriedThreeTimes)
{
    // One view a day and three tries, with 5 s for each.
    begin(campaign("films", "SponsorPay",
                   R"("trigger": "icon", "conditions": {}, "dayLimit": 1, "maxNumRetries": 3, "timeout": 5000)"));
    ads.showPromotion("icon");
    // The server answers with a count of 0, so the axe never arrives and each try fails.
    replies["inventory.php"] =
        rt::Json::array({element("inventory", "updateItemCount", rt::Json::object({{"itemId", "axe"}, {"count", 0}}))})
            .dump();
    network().finish(true);
    // 20 s would leave time for a fourth request. The view stays counted although its reward
    // failed, so the day's limit of 1 is used up.
    run(20'000);
    EXPECT_THAT(sent("inventory.php", "iid"), ElementsAre("axe", "axe", "axe"));
    EXPECT_FALSE(ads.isPromotionAvailible("icon"));
    clock.advance(24 * 3600 * 1000.0);
    network().onUpdated();
    EXPECT_TRUE(ads.isPromotionAvailible("icon"));
}

TEST_F(CampaignTest, AFileWithoutSettingsTurnsAdsOff)
{
    // Only a key with a suffix is there, and it doesn't stand in for "settings". Showing a
    // promotion must then simply do nothing.
    shared["incentivizedVideo.json"] = R"({"settings_googleHD": {"enable": true}, "campaigns": []})";
    login();
    ads.init();
    EXPECT_FALSE(ads.isPromotionAvailible("icon"));
    EXPECT_FALSE(ads.EnableOfferwallButtonOnHUD());
    ads.showPromotion("icon");
}

TEST_F(CampaignTest, ADayCounterForgetsYesterday)
{
    login();
    DayCounter counter("films", 2);
    // Without a limit the number left is beyond 1e300, so no count of views can use it up.
    EXPECT_GT(DayCounter("free").left(), 1e300);
    counter.decrease();
    EXPECT_EQ(counter.left(), 1);
    // What is stored under the name wins over the new limit: 2 less 1 leaves 1, not 8.
    EXPECT_EQ(DayCounter("films", 9).left(), 1) << "kept with the player's data";
    // Setting the date moves only the device's calendar, while advance() lets the time really
    // pass. Only the second starts a new day and brings back the full 2.
    clock.setUtc(clock.utc() + 24 * 3600 * 1000.0);
    EXPECT_EQ(counter.left(), 1) << "the device's date doesn't matter";
    clock.advance(24 * 3600 * 1000.0);
    EXPECT_EQ(counter.left(), 2);
}

} // namespace
