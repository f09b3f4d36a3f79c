/*
 * Checks purchases from the request of the interface to the verdict of the server. A store manager
 * hears a PurchaseRequestEvent, buys through the platform's service and passes the receipt to
 * InAppPurchaseManager, which keeps it in local storage and sends it until the server answers.
 * PurchaseTest calls that manager directly for most of its tests; BillingTest puts the store
 * managers in front of it, with services that record their calls and can be made to refuse.
 * Restarts are played with stop(), begin() and another login().
 */
#include "PlayerFixture.h"
#include "game/AneWrapper/GoogleNativeStoreManager.h"
#include "game/AneWrapper/StoreKitNativeStoreManager.h"
#include "game/Backend/InAppPurchase/Data/MobileProductData.h"
#include "game/Backend/InAppPurchase/Events/PurchaseResultEvent.h"
#include "game/Backend/InAppPurchase/InAppPurchaseManager.h"
#include "game/Backend/UserStorage/UserStorage.h"
#include "game/Controllers/iTunesStoreController.h"
#include "game/Events/InAppPurchaseStatusEvent.h"
#include "game/Events/PurchaseRequestEvent.h"
#include "game/utils/GlobalEvents.h"
#include "runtime/services/Services.h"

namespace {

using namespace game;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

class PurchaseTest : public PlayerTest {
protected:
    // Reports a finished purchase without a store. answer() has to come first if a verdict is
    // wanted; without it the purchase stays unanswered.
    void buy()
    {
        Core::inAppPurchase()->addEventListener(PurchaseResultEvent::ON_PURCHASE_RESULT, this, &PurchaseTest::onResult);
        Core::inAppPurchase()->processPurchase("a receipt+", rt::Json::object({{"purchaseToken", "order 1"}}), false,
                                               "google");
        run();
    }
    // The token is the one that buy() uses, so the verdict belongs to that purchase.
    void answer(int status, const std::string& product = "gems")
    {
        replies["inAppPurchase.php"] =
            rt::Json::array(
                {element("inAppPurchase", "processPurchase",
                         rt::Json::object({{"status", status}, {"sku", product}, {"purchaseToken", "order 1"}}))})
                .dump();
    }
    void onResult(PurchaseResultEvent& event)
    {
        // Product and status run together, such as "gems0"; "?" stands for a product that isn't in
        // the catalogue.
        results.push_back((event.productData() ? event.productData()->productId() : "?") +
                          std::to_string(event.receipt().status()));
    }

    std::vector<std::string> results;
};

TEST_F(PurchaseTest, TheServerJudgesAPurchase)
{
    login();
    answer(0);
    buy();
    EXPECT_THAT(results, ElementsAre("gems0"));
    // The receipt travels in Base64, here of "a receipt+".
    EXPECT_THAT(sent("inAppPurchase.php", "receipt"), ElementsAre("YSByZWNlaXB0Kw=="));
    EXPECT_THAT(sent("inAppPurchase.php", "sb"), ElementsAre("0"));
    EXPECT_EQ(count("hardCurrency"), 0); // the server's to give
    // The note that the player has bought something is saved with a delay, so the loop runs on
    // before the check.
    run(1500);
    EXPECT_THAT(sent("userStorage.php", "userData").back(), HasSubstr(R"("havePurchases":true)"));

    // A refusal is still a result for the listeners, with the product and the status.
    answer(1);
    buy();
    EXPECT_EQ(results.back(), "gems1");
    // An accepted purchase of an unknown product is told as well, just without product data.
    answer(0, "unheard of");
    buy();
    EXPECT_EQ(results.back(), "?0");
}

TEST_F(PurchaseTest, APurchaseIsReportedUntilItIsAnswered)
{
    // Plays a new start and returns the stores of the reports it sends. The commands are cleared
    // before the login, because what is left over is sent soon after it.
    const auto restart = [this] {
        stop();
        begin();
        commands.clear();
        login();
        run();
        return sent("inAppPurchase.php", "store");
    };
    login();
    buy(); // the verdict doesn't arrive
    answer(0);
    // The first start sends the report again and gets its verdict; that removes it from storage,
    // so the second start has nothing to send.
    EXPECT_THAT(restart(), ElementsAre("google"));
    EXPECT_THAT(restart(), IsEmpty());
}

TEST_F(PurchaseTest, LongReceiptsAreKeptToo)
{
    login();
    // Two receipts of 70'001 characters each that differ at the end. Neither is answered, so both
    // must be stored whole and apart from each other to be sent again.
    for (const char* order : {"a", "b"})
        Core::inAppPurchase()->processPurchase(std::string(70'000, 'r') + order,
                                               rt::Json::object({{"purchaseToken", order}}), false, "google");
    run();
    stop();
    begin();
    commands.clear();
    login();
    run();
    EXPECT_EQ(sent("inAppPurchase.php", "receipt").size(), 2);
}

TEST_F(PurchaseTest, ReportsOfAnEarlierVersionAreSentToo)
{
    // A list under a single key, written before the login that picks it up. The two entries name
    // their purchase by different keys, purchaseToken and transactionId, and both must be
    // accepted.
    QWBackend::encryptedLocalStore()->write("QW::APP::PURCHASES", R"([
        {"receipt": "a", "purchaseData": {"purchaseToken": "1"}, "sandbox": false, "store": "google", "user": "p1"},
        {"receipt": "b", "purchaseData": {"transactionId": "2"}, "sandbox": true, "store": "itunes", "user": "p1"}])");
    login();
    run();
    EXPECT_THAT(sent("inAppPurchase.php", "store"), ElementsAre("google", "itunes"));
    // The list is removed once its entries have been taken over, or they would be sent again at
    // each start.
    EXPECT_FALSE(QWBackend::encryptedLocalStore()->read("QW::APP::PURCHASES"));
}

TEST_F(PurchaseTest, AStoreKitSellsWhatTheInterfaceAsksFor)
{
    login();
    // These services belong to the test and are declared before the controller that uses one of
    // them.
    rt::Services services(*runtime.loop, runtime.settings);
    rt::Service& storeKit = services["storeKit"];
    std::vector<std::string> statuses;
    GlobalEvents::listen(InAppPurchaseStatusEvent::IN_APP_PURCHASE_STATUS_CHANGE, this, [&](rt::Event& event) {
        statuses.push_back(dynamic_cast<InAppPurchaseStatusEvent&>(event).status);
    });
    iTunesStoreController controller(storeKit);
    run(150); // the platform takes its time
    GlobalEvents::dispatchEvent(PurchaseRequestEvent("gems"));
    run(150);
    EXPECT_THAT(sent("inAppPurchase.php", "store"), ElementsAre("itunes"));
    // This purchase is marked as a sandbox one, unlike those that buy() reports.
    EXPECT_THAT(sent("inAppPurchase.php", "sb"), ElementsAre("1"));

    storeKit.mode = rt::Service::Mode::refuse;
    GlobalEvents::dispatchEvent(PurchaseRequestEvent("gems"));
    run(150);
    // The first purchase shows just its start, since the server gives no verdict here. The second
    // is refused by the store and fails at once, without a report to the server.
    EXPECT_THAT(statuses, ElementsAre("STATUS_START_PURCHASE", "STATUS_START_PURCHASE", "STATUS_FAILED_PURCHASE"));
}

// The platform's billing, and what the interface hears of a purchase.
class BillingTest : public PurchaseTest {
protected:
    // The login comes first and the services are put in place afterwards, ahead of any store
    // manager, which the tests make themselves.
    void SetUp() override
    {
        login();
        runtime.services = std::make_shared<rt::Services>(*runtime.loop, runtime.settings);
        GlobalEvents::listen(InAppPurchaseStatusEvent::IN_APP_PURCHASE_STATUS_CHANGE, this, [&](rt::Event& event) {
            statuses.push_back(dynamic_cast<InAppPurchaseStatusEvent&>(event).status);
        });
    }
    void request(const std::string& product, int amount = 1)
    {
        GlobalEvents::dispatchEvent(PurchaseRequestEvent(product, amount));
        // Gives the service time to answer, so that the results can be checked right after the
        // call.
        run(150);
    }
    // One argument from each recorded call of an operation, in order; an empty list means that it
    // wasn't called.
    std::vector<std::string> called(const char* service, const char* operation, const char* value)
    {
        std::vector<std::string> values;
        for (const auto& call : (*runtime.services)[service].calls())
            if (call.operation == operation) values.push_back(call[value]);
        return values;
    }
    // The server accepts the latest purchase.
    void acceptLast()
    {
        // The purchase data is sent as JSON in Base64. Its product and token are read back so that
        // the verdict matches the purchase the store really made. At least one report must have
        // been sent, or back() has nothing to return.
        const rt::Bytes text = rt::base64Decode(sent("inAppPurchase.php", "pdata").back());
        const rt::Json data = rt::Json::parse(rt::asText(text));
        replies["inAppPurchase.php"] =
            rt::Json::array(
                {element(
                    "inAppPurchase", "processPurchase",
                    rt::Json::object({{"status", 0}, {"sku", data["sku"]}, {"purchaseToken", data["purchaseToken"]}}))})
                .dump();
    }

    std::vector<std::string> statuses;
};

TEST_F(BillingTest, GoogleKeepsAPurchaseUntilTheServerHasAnswered)
{
    auto manager = std::make_unique<GoogleNativeStoreManager>("key");
    // The store has had no turn of the loop to get ready. The request is dropped and not kept for
    // later, so no purchase follows even after the wait.
    GlobalEvents::dispatchEvent(PurchaseRequestEvent("energyHalf")); // too early
    run(150);
    EXPECT_THAT(called("googleBilling", "purchase", "itemId"), IsEmpty());

    request("energyHalf", 3);
    // The store is asked with the id in lower case, and once, although three were requested.
    EXPECT_THAT(called("googleBilling", "purchase", "itemId"), ElementsAre("energyhalf"));
    ASSERT_EQ(sent("inAppPurchase.php", "store"), std::vector<std::string>{"google"});
    // Consuming makes the store forget the purchase. That has to wait for the server, or a lost
    // report could not be made good.
    EXPECT_THAT(called("googleBilling", "consume", "itemId"), IsEmpty());

    // The next start finds it owned.
    acceptLast();
    // The store still has the purchase as owned. The new manager finds it, reports it, gets the
    // verdict set above and then consumes it.
    manager.reset();
    stop();
    begin();
    login();
    manager = std::make_unique<GoogleNativeStoreManager>("key");
    run(500);
    EXPECT_THAT(called("googleBilling", "consume", "itemId"), ElementsAre("energyhalf"));
}

TEST_F(BillingTest, WhatCantBeBoughtFails)
{
    const GoogleNativeStoreManager manager("key");
    // Waits until the store is ready, so that the failures below come from the product and from
    // the refusal.
    run(150);
    // A product that isn't known still gives a start and a failure, so the interface isn't left
    // waiting.
    request("unheard of");
    (*runtime.services)["googleBilling"].mode = rt::Service::Mode::refuse;
    request("gems");
    EXPECT_THAT(statuses, ElementsAre("STATUS_START_PURCHASE", "STATUS_FAILED_PURCHASE", "STATUS_START_PURCHASE",
                                      "STATUS_FAILED_PURCHASE"));
}

TEST_F(BillingTest, AppleSellsSeveralAtOnceAndShowsPagesOfItsOwn)
{
    const StoreKitNativeStoreManager manager;
    request("gems", 2);
    // The amount is passed on as one purchase with a quantity, unlike with Google.
    EXPECT_THAT(called("storeKit", "purchaseProduct", "quantity"), ElementsAre("2"));
    EXPECT_THAT(sent("inAppPurchase.php", "sb"), ElementsAre("1"));
    // The third argument asks for a page of the store instead of a purchase. Showing it ends the
    // request with the cancel status, as nothing was bought through the game.
    GlobalEvents::dispatchEvent(PurchaseRequestEvent("song 7", 1, true));
    run(150);
    EXPECT_THAT(called("KorvaneUtils", "showStoreProduct", "itemId"), ElementsAre("song 7"));
    EXPECT_THAT(statuses, ElementsAre("STATUS_START_PURCHASE", "STATUS_START_PURCHASE", "STATUS_CANCEL_PURCHASE"));
}

TEST_F(BillingTest, AppleDevicesMayHavePurchasesOrTheirPagesSwitchedOff)
{
    // Steered before the manager is made, because the manager asks the service while it is being
    // built.
    runtime.services->steer("KorvaneUtils", "disabled");
    const StoreKitNativeStoreManager withoutPages;
    EXPECT_FALSE(Core::configuration()->IOS6Supported());
    // Without the pages, purchases still work, so the product details are loaded.
    EXPECT_THAT(called("storeKit", "loadProductDetails", "ids"), testing::SizeIs(1));

    runtime.services->steer("KorvaneUtils", "accept");
    runtime.services->steer("storeKit", "disabled");
    const StoreKitNativeStoreManager withoutPurchases;
    EXPECT_FALSE(Core::configuration()->IOS6Supported());
    // Still the one call of the first manager: with purchases switched off, the second doesn't ask
    // for products, although the pages are available again.
    EXPECT_THAT(called("storeKit", "loadProductDetails", "ids"), testing::SizeIs(1));
}

} // namespace
