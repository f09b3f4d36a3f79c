#include "PlayerFixture.h"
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
    void buy()
    {
        Core::inAppPurchase()->addEventListener(PurchaseResultEvent::ON_PURCHASE_RESULT, this, &PurchaseTest::onResult);
        Core::inAppPurchase()->processPurchase("a receipt+", rt::Json::object({{"purchaseToken", "order 1"}}), false,
                                               "google");
        run();
    }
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
    EXPECT_THAT(sent("inAppPurchase.php", "receipt"), ElementsAre("YSByZWNlaXB0Kw=="));
    EXPECT_THAT(sent("inAppPurchase.php", "sb"), ElementsAre("0"));
    EXPECT_EQ(count("hardCurrency"), 0); // the server's to give
    run(1500);
    EXPECT_THAT(sent("userStorage.php", "userData").back(), HasSubstr(R"("havePurchases":true)"));

    answer(1);
    buy();
    EXPECT_EQ(results.back(), "gems1");
    answer(0, "unheard of");
    buy();
    EXPECT_EQ(results.back(), "?0");
}

TEST_F(PurchaseTest, APurchaseIsReportedUntilItIsAnswered)
{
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
    EXPECT_THAT(restart(), ElementsAre("google"));
    EXPECT_THAT(restart(), IsEmpty());
}

TEST_F(PurchaseTest, AStoreKitSellsWhatTheInterfaceAsksFor)
{
    login();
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
    EXPECT_THAT(sent("inAppPurchase.php", "sb"), ElementsAre("1"));

    storeKit.mode = rt::Service::Mode::refuse;
    GlobalEvents::dispatchEvent(PurchaseRequestEvent("gems"));
    run(150);
    EXPECT_THAT(statuses, ElementsAre("STATUS_START_PURCHASE", "STATUS_START_PURCHASE", "STATUS_FAILED_PURCHASE"));
}

} // namespace
