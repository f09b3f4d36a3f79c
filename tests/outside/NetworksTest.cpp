/*
 * Runs the wrappers of the ad networks against simulated platform services and checks which
 * callbacks they make, how often and in what order. A test sets a service's mode, state or showAd
 * answer, calls the wrapper, and lets the loop run so that the answers arrive. The callbacks write
 * into the fixture's list of notes, which is then compared. The player is logged in before each
 * test.
 */
#include "OutsideFixture.h"
#include "game/AneWrapper/AdColonyANE.h"
#include "game/AneWrapper/MediaBrixANEAndroid.h"
#include "game/AneWrapper/SponsorPayANE.h"
#include "game/AneWrapper/TapJoyANE.h"
#include "game/AneWrapper/TrialPayANE.h"
#include "game/Controllers/AdsController/Promotions/AdColonyPromotion.h"

using namespace game;
using testing::Contains;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::Not;

namespace {

class NetworksTest : public OutsideTest {
protected:
    NetworksTest() { login(); }
};

TEST_F(NetworksTest, AFilmWatchedToItsEndIsCreditedBeforeItCloses)
{
    SponsorPayANE network;
    network.create("app", "secret", note("available"));
    // A second create() is ignored, so "never" must not turn up in the notes.
    network.create("app", "secret", note("never"));
    EXPECT_FALSE(network.isAdAvailable());
    run(200);
    EXPECT_TRUE(network.isAdAvailable());
    service("SponsorPay").showAd = [](const auto& watched) { watched(true); };
    network.showAd(note("credited"), note("closed"));
    run(200);
    service("SponsorPay").showAd = [](const auto& watched) { watched(false); };
    network.showAd(note("credited"), note("closed"));
    // The first film leaves "available", "credited", "closed" and, once the next one is ready,
    // "available" again. The unrewarded film adds just "closed", and 150 ms is too short for a
    // third "available".
    run(150);
    EXPECT_THAT(noted, ElementsAre("available", "credited", "closed", "available", "closed"));
    service("SponsorPay").mode = rt::Service::Mode::refuse;
    run(500);
    EXPECT_TRUE(network.isAdAvailable());
}

TEST_F(NetworksTest, OfferWallsCloseOnceEmptyAndOnceWithWhatTheyPaid)
{
    TapJoyANE tapJoy;
    tapJoy.create("app", "secret", nullptr, noteAmount("closed"), note("reward"));
    tapJoy.showInterstitial();
    run(500);
    // The wall's closing is told at once with 0, as the amount isn't known yet. The reward follows
    // with the 10 that were withdrawn, which is why the account is back at 0.
    EXPECT_THAT(noted, ElementsAre("closed 0", "reward", "closed 10"));
    EXPECT_EQ(service("TapJoy").state("account"), "0");

    noted.clear();
    // Money left in the account before create() is paid out without any wall being shown, so there
    // is no "closed 0" first.
    service("TrialPay").setState("account", "20"); // the game was killed right after the film
    TrialPayANE trialPay;
    trialPay.create("app", "", nullptr, noteAmount("closed"), note("reward"));
    run(500);
    EXPECT_THAT(std::exchange(noted, {}), ElementsAre("reward", "closed 20"));
    trialPay.showInterstitial();
    run(500);
    EXPECT_THAT(noted, ElementsAre("closed 0", "reward", "closed 10"));
    EXPECT_EQ(service("TrialPay").calls().front()["userId"], "p1");
    // The service says that the balance has changed, but the account is already empty, so the
    // three notes stay as they are.
    service("TrialPay").raise("balanceUpdated");
    run(500);
    EXPECT_EQ(noted.size(), 3u) << "nothing was left to withdraw";
}

TEST_F(NetworksTest, AVideoIsAskedForSevenTimesMore)
{
    AdColonyExtension::setInstance(std::make_unique<AdColonyANE>());
    // An instance can't be replaced by another while it is set. Setting null, as at the end of the
    // test, clears it.
    EXPECT_THROW(AdColonyExtension::setInstance(std::make_unique<AdColonyANE>()), std::logic_error);
    service("AdColony").mode = rt::Service::Mode::refuse;
    const AdReports reports{.rewarded = note("rewarded"),
                            .closed = [this](bool isRewarded, int) { noted.push_back(isRewarded ? "paid" : "unpaid"); },
                            .updated = note("updated")};
    const rt::Json settings = rt::Json::object({{"appId", "a"}, {"zone", "z"}});
    AdColonyPromotion late("late", settings, reports);
    // The video appears at 3400 ms and is found by 3600 ms, so the last of the eight requests
    // falls in between.
    run(3400);
    service("AdColony").setState("videoAvailable", "true");
    EXPECT_EQ(late.availiblePromotions(), 0);
    run(200);
    EXPECT_EQ(late.availiblePromotions(), 1);
    EXPECT_THAT(noted, ElementsAre("updated"));

    // The video is taken away first, so that this promotion finds nothing in its 3600 ms. When the
    // video then comes back, no request is left to notice it.
    service("AdColony").setState("videoAvailable", "false");
    AdColonyPromotion never("never", settings, reports);
    run(3600);
    service("AdColony").setState("videoAvailable", "true");
    run(5000);
    EXPECT_EQ(never.availiblePromotions(), 0);

    noted.clear();
    service("AdColony").mode = rt::Service::Mode::accept;
    // Both promotions share the same reports, so a call to the other one would show up as an extra
    // note.
    late.open(nullptr);
    run(300);
    EXPECT_THAT(noted, ElementsAre("updated", "rewarded", "paid", "updated")) << "the other campaign hears nothing";
    AdColonyExtension::setInstance(nullptr);
}

TEST_F(NetworksTest, ZonesAreLoadedOneAfterAnotherAndAgainWhenTheyAreOld)
{
    MediaBrixANEAndroid network;
    network.create("http://ads", "app", "", "first", note("changed"), 30, 10);
    network.create("http://ads", "app", "", "second", note("changed"), 30, 10);
    run(250);
    EXPECT_TRUE(network.isAdAvailable("first"));
    EXPECT_FALSE(network.isAdAvailable("second"));
    run(10'000);
    EXPECT_TRUE(network.isAdAvailable("second"));

    // The answer is held back to keep the film on the screen while the next show() is tried.
    std::function<void(bool)> finish;
    service("MediaBrix").showAd = [&](auto watched) { finish = watched; };
    network.show("second", note("credited"), note("closed"));
    EXPECT_FALSE(network.isAdAvailable("second"));
    // While one film is running another is refused, and neither of its callbacks is ever called.
    network.show("first", note("other"), note("other"));
    finish(true);
    run(200);
    EXPECT_THAT(noted, Contains("credited"));
    EXPECT_THAT(noted, Not(Contains("other")));

    const auto loads = [&] { return std::ranges::count(operations("MediaBrix"), "load"); };
    // In the background time passes but nothing is loaded, so after 41 s the first zone's film is
    // too old to show. Being active again starts the loading anew.
    runtime.dispatchEvent(rt::Event("deactivate"));
    const auto before = loads();
    run(41'000);
    EXPECT_EQ(loads(), before) << "nothing is loaded in the background";
    EXPECT_FALSE(network.isAdAvailable("first"));
    runtime.dispatchEvent(rt::Event("activate"));
    run(21'000);
    EXPECT_TRUE(network.isAdAvailable("first"));
}

} // namespace
