/*
 * Checks what the game reports to the outside: analytics, its own metrics, code redemption,
 * promotion offers, the advertising id, notifications and achievements. Most tests write the
 * shared files and settings first, then log in, change the inventory or call a manager, and let
 * the loop run. They then read what arrived, either as the web requests in http->reports, as posts
 * that sent() looks up, or as the calls a platform service has recorded. Extensions and flags that
 * are static are set by the test that needs them.
 */
#include "OutsideFixture.h"
#include "game/AneWrapper/AdMob.h"
#include "game/AneWrapper/AppleAdvertiserId.h"
#include "game/AneWrapper/CoreMobileAne.h"
#include "game/AneWrapper/FlurryStickANE.h"
#include "game/AneWrapper/GameCenterNativeAchievementManager.h"
#include "game/Backend/BrandBoost/BrandBoostManager.h"
#include "game/Backend/BrandBoost/Events/BrandBoostEvent.h"
#include "game/Backend/GameCenter/GameCenterAchievements.h"
#include "game/Backend/Metrics/MetricsManager.h"
#include "game/Backend/Metrics/PHP/MetricsPHP.h"
#include "game/Backend/Promotion/PromotionManager.h"
#include "game/Backend/Store/StoreManager.h"
#include "game/Backend/SwrveMetrics/SwrveMetricsManager.h"
#include "game/Backend/UserStorage/UserStorage.h"
#include "game/Controllers/LocalNotificationsController.h"

using namespace game;
using rt::Json;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::SizeIs;

namespace {

class ReportsTest : public OutsideTest {
protected:
    // "call properties" of what the hosted analytics got since the last look.
    std::vector<std::string> analytics()
    {
        // Taking the reports out leaves the list empty, so the next look sees only what is new.
        std::vector<std::string> calls;
        // The prefix has 19 characters, so the name runs from there to the question mark.
        // "app_version=1.0.31" has 18, and what follows it are the call's own properties: a "user"
        // call ending in "&Paying=true" becomes "user&Paying=true". The version has to match the
        // one that the game sends.
        for (const std::string& url : std::exchange(http->reports, {}))
            if (url.starts_with("http://analytics/1/"))
                calls.push_back(url.substr(19, url.find('?') - 19) + url.substr(url.find("app_version=1.0.31") + 18));
        return calls;
    }
};

TEST_F(ReportsTest, MoneyIsReportedInOrderAndByTheRightPrice)
{
    conf.set("analyticsLocation", "http://analytics");
    // Only energy, currency and gem are listed, which decides below what counts as a purchase.
    shared["Items/equipment.json"] = R"({"items": {"energy": {}, "currency": {},
        "gem": {"price": {"currency": {"itemId": "currency", "count": 500},
                          "hardCurrency": {"itemId": "hardCurrency", "count": 10}}}}})";
    login();
    run(3000);
    // Throws away what the login itself has reported.
    analytics();
    SwrveMetricsManager& swrve = *Core::swrveMetrics();
    // XP, axe and "nothing" aren't in the list above, so these three calls report nothing. Only
    // the energy bought for 0.99 goes out.
    swrve.reportBuyEnergyOrStamina("XP", "HALF", 25, 1);
    swrve.reportPurchaseHardCurrencyStore("axe", 1, 1);
    swrve.reportPurchaseItem("nothing", 1);
    swrve.reportBuyEnergyOrStamina("energy", "HALF", 25, 0.99);
    // Purchases wait in a queue and leave it over time: nothing at once, the paying user within
    // 2.5 s, the money spent and the item got within the next 5 s.
    EXPECT_THAT(analytics(), IsEmpty());
    run(2500);
    EXPECT_THAT(analytics(), ElementsAre("user&Paying=true"));
    run(5000);
    EXPECT_THAT(analytics(), ElementsAre("buy_in&cost=0.99&local_currency=USD&reward_amount=25&reward_currency=energy",
                                         "purchase&item=energy_HALF&quantity=1&cost=25&currency=energy"));
    // Events don't wait in that queue and are there without running the loop. A space becomes %20
    // and the payload {"x":1} is encoded as a whole.
    swrve.reportRunOutOfItem("energy", "Private_Home");
    swrve.sendEvent("a b", Json::object({{"x", 1}}));
    EXPECT_THAT(analytics(),
                ElementsAre("event&name=Renewables.RunOut.energy", "event&name=a%20b&swrve_payload=%7B%22x%22%3A1%7D"));
}

TEST_F(ReportsTest, AnItemWithTwoPricesIsOnePurchase)
{
    conf.set("analyticsLocation", "http://analytics");
    // Here the price is a list with two entries, both of which have to be paid.
    shared["Items/equipment.json"] = R"({"items": {"currency": {}, "hardCurrency": {}, "gem": {"price": [
        {"itemId": "currency", "count": 500}, {"itemId": "hardCurrency", "count": 10}]}}})";
    shared["metrics.json"] = R"({"flurry": {"enable": true, "apiKeyGoogle": "key"}})";
    FlurryExtension::setInstance(std::make_unique<FlurryStickANE>());
    login();
    run(3000);
    analytics();
    // The player has exactly the price, 500 and 10, so the purchase can go through once.
    Core::inventory()->setItemCount("currency", 500);
    Core::inventory()->setItemCount("hardCurrency", 10);
    Core::store()->requestBuyItem("gem", 1);
    run(10'000);
    // Of the two prices only the hard currency's 10 is reported here, as two entries would count
    // as two purchases.
    EXPECT_THAT(analytics(), ElementsAre("purchase&item=gem&quantity=1&cost=10&currency=hardCurrency"));
    std::vector<std::string> paid; // the other analytics hear of each currency
    for (const rt::Service::Call& call : service("Flurry").calls())
        if (call["event"] == "BUY_ITEM") paid.push_back(call["costCurrency"]);
    EXPECT_THAT(paid, ElementsAre("currency", "hardCurrency"));
}

TEST_F(ReportsTest, TheOwnMetricsFollowTheSession)
{
    // Stands in for the sending, so that each report is kept as its type followed by its fields.
    struct Metrics : MetricsManager {
        void send(const std::string& type, const Json& fields) override { sent.push_back(type + fields.dump()); }
        std::vector<std::string> sent;
    };
    login();
    Metrics metrics; // begins with the next login
    Core::authentication()->requestLogin(AuthenticationManager::LOGIN_UNP, "p1", "secret");
    // Two periods of 120 s and half a second to spare, which gives the new session and two
    // updates.
    run(240'500);
    const std::string update = R"(UPDATE_SESSION{"secondsPassedSinceLastReport":120})";
    EXPECT_THAT(metrics.sent, ElementsAre("NEW_SESSION{}", update, update));
    // Stopping ends the periodic updates but not single reports: another 240 s add no update, so
    // the three from before and the engagement make 4.
    metrics.stopManager();
    metrics.sendEngagementMetrics("Misc", "p1", "LevelUp");
    run(240'000);
    EXPECT_THAT(metrics.sent, SizeIs(4));
    EXPECT_EQ(metrics.sent.back(),
              R"(ENGAGEMENT_METRICS{"engagementLoopType":"Misc","engagementLoopId":"p1","actionType":"LevelUp"})");
    // The & in "r&d" has to become %26, or the rest would be read as a parameter of its own. The
    // value after "t=" isn't compared.
    EXPECT_THAT(MetricsPHP::buildMetricsURL("NEW_SESSION", "r&d", "n", "p1", "s", Json::object()),
                HasSubstr("/reportMetric.html?metricsType=NEW_SESSION&username=p1&sessionId=s&refererId=r%26d"
                          "&networkId=n&t="));
}

TEST_F(ReportsTest, ACodeIsGoodOnlyWhenTheServerSaysTrue)
{
    login();
    std::vector<bool> successes;
    Core::brandBoost()->listen(BrandBoostEvents::BRAND_BOOST_REPLY, &owner, [&](rt::Event& event) {
        successes.push_back(dynamic_cast<BrandBoostEvent&>(event).success());
    });
    // Only the JSON value true is a success. The number 1, the text "true" and null are each
    // answered with a failure, so nothing is converted on the way.
    for (const Json& answer : {Json(true), Json(1), Json("true"), Json()}) {
        replies["brandBoost.php"] = Json::array({element("brandBoost", "BBItemRedeemResponse", answer)}).dump();
        Core::brandBoost()->redeemBBItem("A&B=C");
        run(100);
    }
    EXPECT_THAT(successes, ElementsAre(true, false, false, false));
    // The code holds characters that separate form fields, and still has to reach the server
    // whole.
    EXPECT_EQ(sent("brandBoost.php", "vex").front(), "A&B=C");
}

TEST_F(ReportsTest, OffersAreRenewedInThePeriodThatCameFirst)
{
    login();
    // Sets what the server will say from now on. Requests already answered keep what they got.
    const auto answer = [&](int timeout, const char* offer) {
        replies["promotions.php"] =
            Json::array({element("promotion", "getSpoonsorPayOffers",
                                 Json::object({{"promotions", offer}, {"timeout", timeout}})),
                         element("promotion", "getVungleAppId", Json::object({{"appId", "v"}}))})
                .dump();
    };
    // A timeout of 0 sets no period, so the 1000 ms that come next are the first.
    answer(0, "none");
    Core::promotion()->getPromotions("SponsorPay");
    run(1000);
    EXPECT_EQ(Core::promotion()->SponsorPayOffers(), Json("none"));
    EXPECT_EQ(Core::promotion()->VungleAppId(), "v");
    answer(1000, "some");
    Core::promotion()->getPromotions("SponsorPay");
    run(100);
    answer(50, "more");
    // The count is one request for each of the two calls and two renewals, at about 1 and 2 s
    // after the second call. Had the later timeout of 50 ms been taken over, there would be
    // dozens.
    run(2000);
    EXPECT_THAT(sent("promotions.php", "provider"), SizeIs(4));
    Core::promotion()->setUserNextReward("a&b", "c");
    run(100);
    EXPECT_EQ(sent("promotions.php", "provider").back(), "a&b");
}

TEST_F(ReportsTest, AnAppleDeviceIsKnownByItsAdvertisingIdWhereThePlayerAllowsIt)
{
    for (const auto& [name, value] : std::map<std::string, std::string>{{"conversionEndpoint", "https://ads"},
                                                                        {"conversionId", "123456789"},
                                                                        {"conversionLabel", "label"},
                                                                        {"bundleId", "game.demo"}})
        runtime.settings.set(name, value);
    login();
    // At this point no advertising id is known yet. What it reports is cleared before the second
    // try is compared.
    AdMob::registerAdMobInstall();
    service("KorvaneUtils").setState("advertisingId", "AB-12");
    AppleAdvertiserId::isKorvaneUtilsCreated = true;
    AppleAdvertiserId::getAppleAdvertiserIdAndSetItOnCore();
    // The service has an id already, but without the player's consent it isn't taken over.
    EXPECT_EQ(Core::AppleAdvertiserID, "");
    service("KorvaneUtils").setState("allowsAdTracking", "true");
    AppleAdvertiserId::getAppleAdvertiserIdAndSetItOnCore();
    http->reports.clear();
    AdMob::registerAdMobInstall();
    // The id is sent as its MD5 in hex, never as plain text.
    EXPECT_THAT(http->reports, ElementsAre("https://ads/pagead/conversion/123456789/?label=label&muid=" +
                                           rt::md5Hex(rt::asBytes(std::string("AB-12"))) + "&bundleid=game.demo"));
    // The flag is static and would otherwise stay set for other tests.
    AppleAdvertiserId::isKorvaneUtilsCreated = false;
}

TEST_F(ReportsTest, TheEnergyNotificationFollowsTheCount)
{
    shared["localNotifications.json"] =
        R"({"enableEnergy": true, "energyTitle": "Full", "comeBackNotificationDays": 0.5})";
    // Set before login() and taken away at the end, because the instance is shared by the whole
    // program.
    CoreMobileExtension::setInstance(std::make_unique<CoreMobileAne>());
    login();
    LocalNotificationsController notifications;
    notifications.init();
    const double now = runtime.clock->utc() / 1000;
    // The reminder to come back is set for half a day from now: 0.5 * 86400 s is 43200 s.
    EXPECT_EQ(service("deviceServices").calls().back()["time"], rt::numberToText(now + 43'200));
    Core::inventory()->setItemCount("energy", 38); // 12 missing, 5 every 300 s
    // 12 / 5 * 300 s is 720 s. The part of a period counts as a part, as three whole periods would
    // give 900 s.
    EXPECT_EQ(service("deviceServices").calls().back()["time"], rt::numberToText(now + 720));
    EXPECT_EQ(service("deviceServices").calls().back()["title"], "Full");
    const auto calls = service("deviceServices").calls().size();
    // With 50 the energy is full and there is nothing to wait for, and an axe has no bearing on
    // it. Neither makes a new call to the service, not even to cancel.
    Core::inventory()->setItemCount("energy", 50);
    Core::inventory()->setItemCount("axe", 5);
    EXPECT_EQ(service("deviceServices").calls().size(), calls) << "what is scheduled stays";
    CoreMobileExtension::setInstance(nullptr);
}

TEST_F(ReportsTest, ApplesGameServiceGetsListedAchievementsUnderTheirOwnNames)
{
    // The game's own list holds only "levelup", and what isn't listed is left out.
    shared["achievements.json"] = R"([{"id": "levelup"}])";
    login();
    GameCenterNativeAchievementManager bridge;
    // The bridge has to be started before the changes below for their reports to reach the
    // service.
    bridge.init();
    Core::userStorage()->userData().set("TUTORIAL_COMPLETE", true);
    run(200);
    Core::inventory()->setItemCount("XP", 100);
    Core::gameCenterAchievements()->sendTutorialAchievementReport(); // isn't listed
    Core::gameCenterAchievements()->openGameCenter();
    std::vector<std::string> reported;
    for (const rt::Service::Call& call : service("gameCenter").calls())
        if (call.operation == "report") reported.push_back(call["id"] + " " + call["percent"]);
    // The tutorial report asked for after the level-up adds nothing, so the two entries are all
    // there is, each at 100 percent.
    EXPECT_THAT(reported, ElementsAre("finish_intro 100", "levelup 100"));
    // Opening the game center was the last request made, so it is also the last call recorded.
    EXPECT_EQ(operations("gameCenter").back(), "showAchievements");
}

} // namespace
