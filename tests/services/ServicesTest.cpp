#include "runtime/services/Services.h"
#include "FolderFixture.h"
#include "runtime/Settings.h"
#include "runtime/loop/Loop.h"

#include <gmock/gmock.h>

using namespace rt;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

namespace {

class ServicesTest : public FolderTest, public Owner {
protected:
    // Notes each event of the type as its name, a space and one of its values, such as
    // "purchaseFailed coins". An event that isn't a ServiceEvent makes the cast throw.
    void watch(Service& service, const std::string& type, const std::string& value)
    {
        service.listen(type, this, [this, type, value](Event& event) {
            events.push_back(type + " " + dynamic_cast<ServiceEvent&>(event)[value]);
        });
    }
    // Moves the clock on, runs what has become due and hands over the events while emptying the
    // list, so each call shows only what came since the last one.
    std::vector<std::string> later()
    {
        clock.advance(1000);
        loop.runDue();
        return std::exchange(events, {});
    }
    SteppedClock clock;
    Loop loop{clock, 1};
    Settings settings;
    // Built from the loop and the settings, so it has to be declared after them.
    Services services{loop, settings};
    std::vector<std::string> events;
};

TEST_F(ServicesTest, AnswersLaterAsItIsToldTo)
{
    Service& billing = services["googleBilling"];
    for (const char* type : {"purchaseSucceeded", "purchaseFailed", "consumeSucceeded"}) watch(billing, type, "itemId");
    watch(billing, "inventoryLoaded", "owned");

    billing.call("purchase", {{"itemId", "coins"}});
    // Nothing may arrive during the call itself; the answer comes with the loop.
    EXPECT_THAT(events, IsEmpty());
    EXPECT_THAT(later(), ElementsAre("purchaseSucceeded coins"));
    // Loading before and after the consumption shows that the calls take effect in order: the
    // first list still holds the coins, the second is empty.
    billing.call("loadInventory");
    billing.call("consume", {{"itemId", "coins"}});
    billing.call("loadInventory");
    EXPECT_THAT(later(), ElementsAre(HasSubstr(R"("itemId":"coins")"), "consumeSucceeded coins", "inventoryLoaded []"));

    services.steer("googleBilling", "refuse");
    billing.call("purchase", {{"itemId", "coins"}});
    EXPECT_THAT(later(), ElementsAre("purchaseFailed coins"));
    services.steer("googleBilling", "silent");
    billing.call("purchase", {{"itemId", "coins"}});
    EXPECT_THAT(later(), IsEmpty());
    // A silent service sends no event but still records the call.
    EXPECT_EQ(billing.calls().back()["itemId"], "coins");
}

TEST_F(ServicesTest, AnOfferWallPaysOnce)
{
    Service& network = services["TapJoy"];
    watch(network, "points", "total");
    network.call("showOffers");
    network.call("getPoints");
    network.call("spendPoints", {{"points", "10"}});
    // The offers bring 10 points, which getPoints reports. Spending those 10 then reports 0.
    EXPECT_THAT(later(), ElementsAre("points 10", "points 0"));
}

TEST_F(ServicesTest, WhatTheyKnowOfThePlayerOutlivesTheGame)
{
    // The second round builds new services from the same file, so what they know then can only
    // come from the first round.
    for (int start = 1; start <= 2; ++start) {
        Services lasting(loop, settings, folder / "services.json");
        watch(lasting["googleGames"], "signInSucceeded", "");
        lasting["googleGames"].call("create");
        // Nobody has signed in when the first round calls create, so no event comes. In the second
        // round the sign-in is remembered and create alone brings it.
        EXPECT_EQ(later().size(), start == 1 ? 0u : 1u);
        lasting["googleGames"].call("signIn");
        later();
        // Bought only in the first round, so the coins found in the second were read back from the
        // file.
        if (start == 1) lasting["googleBilling"].call("purchase", {{"itemId", "coins"}});
        EXPECT_THAT(lasting["googleBilling"].state("owned"), HasSubstr("coins"));
    }
}

TEST_F(ServicesTest, SettingsTellHowAServiceBegins)
{
    settings.set("service.Kiip", "unsupported");
    EXPECT_FALSE(Services(loop, settings)["Kiip"].supported());
    // An unknown word is refused when Services is built, not at the first use of the service. An
    // unknown service name is refused when it is looked up.
    settings.set("service.Kiip", "maybe");
    EXPECT_THROW(Services(loop, settings), std::invalid_argument);
    EXPECT_THROW(services["Kip"], std::out_of_range);
}

} // namespace
