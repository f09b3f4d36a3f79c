/*
 * Plays a Facebook session against a page that answers within each call, so login, requests, posts
 * and payments run without a browser. Request ids found on the page go to the server, whose answer
 * is handed straight to the controller's handler. What the controller asked of the page is read
 * from its lists of dialogs and deleted objects, and later steps build on earlier ones.
 */
#include "OutsideFixture.h"
#include "game/Backend/Facebook/Events/FacebookEvents.h"
#include "game/Backend/Facebook/FacebookController.h"

using namespace game;
using rt::Json;
using testing::ElementsAre;
using testing::SizeIs;

namespace {

// A page around the game whose player answers every dialog at once.
struct Page : SocialGraph {
    void init(const std::string&, Answer onLogin) override
    {
        onLogin(Json::object({{"accessToken", "key"}, {"uid", "7"}}));
    }
    void api(const std::string&, Answer onResult) override { onResult(Json::parse(requests)); }
    void KVNApi(const std::string&, Answer onResult, int) override
    {
        onResult(Json::object({{"id", "7"}, {"name", "Anna"}}));
    }
    void ui(const std::string& dialog, const Json&, Answer onResult, const std::string&) override
    {
        dialogs.push_back(dialog);
        onResult(Json::object({{"status", "settled"}, {"order_id", "o1"}}));
    }
    void deleteObject(const std::string& path) override { deleted.push_back(path); }
    std::string getImageUrl(const std::string& uid, const std::string&) const override { return "picture of " + uid; }
    std::string host() const override { return "http://graph"; }
    void openInTopWindow(const std::string&) override {}

    // Request 1 is complete, 2 has no sender, and 3 belongs to another application, so "1,2" is
    // what goes to the server, without the "_7" of the receiver.
    std::string requests = R"([
        {"id": "1_7", "application": {"id": "game"}, "to": {"id": "7"}, "from": {"id": "8", "name": "Ben"}},
        {"id": "2_7", "application": {"id": "game"}, "to": {"id": "7"}},
        {"id": "3_7", "application": {"id": "other"}, "to": {"id": "7"}}])";
    std::vector<std::string> dialogs, deleted;
};

TEST_F(OutsideTest, ASocialNetworkBringsGiftsPostsAndPayments)
{
    conf.set("fbAppId", "game");
    login();
    Page page;
    FacebookController network(&page);
    network.login();
    ASSERT_TRUE(network.me());
    EXPECT_EQ(network.me()->name(), "Anna");
    run(100);
    EXPECT_THAT(sent("facebookCommunication.php", "requestIds"), testing::Contains("1,2"));
    // Result code 1 keeps a request and 0 does not. The refused one is deleted as "/2/", ahead of
    // the accepted "/1_7/".
    network.handle_getRequestsInfo(getRequestsInfoMessage(
        element("facebook", "getRequestsInfo",
                Json::parse(
                    R"([{"requestId": "1", "resultCode": 1, "type": "Gift", "itemId": "axe", "count": 2},
            {"requestId": "2", "resultCode": 0}])"))));
    ASSERT_THAT(network.requests(), SizeIs(1));
    EXPECT_EQ(network.requests().at("1").itemId, "axe");
    network.acceptOrIgnoreRequest("1", true);
    EXPECT_THAT(page.deleted, ElementsAre("/2/", "/1_7/"));

    EXPECT_TRUE(network.sendNeedItemRequest("axe", "Help", "An axe, please", "Items/axe.swf"));
    // The same plea a second time is turned down, so the dialogs below hold a single "/feed".
    EXPECT_FALSE(network.sendNeedItemRequest("axe", "Help", "An axe, please", "Items/axe.swf"));
    std::string order;
    // The page answers inside this call, so the order id is there on the next line.
    network.requestBuyItem(FacebookController::FB_PURCHASE_ITEM, "axe", 1, 5,
                           [&](bool success, const std::string& id) { order = success ? id : "none"; });
    EXPECT_EQ(order, "o1");
    EXPECT_THAT(page.dialogs, ElementsAre("/feed", "pay"));

    commands.clear();
    // Two requests before time moves on reach the server as one.
    network.requestCreditsBalance();
    network.requestCreditsBalance();
    run(100);
    EXPECT_THAT(std::ranges::count(sent("facebookCommunication.php", "action"), "getCreditsAndGamerInfo"), 1);
}

} // namespace
