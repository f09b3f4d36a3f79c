#pragma once

#include "game/Backend/BaseManager.h"
#include "game/Backend/Facebook/AppRequests.h"
#include "game/Backend/Facebook/FacebookPlayerInfo.h"
#include "game/Backend/Facebook/PHP/FacebookMessages.h"
#include "game/Backend/Facebook/SocialGraph.h"

#include <map>
#include <optional>
#include <set>

namespace rt {
class Bitmap;
struct Image;
} // namespace rt

namespace game {

// The game as part of a social network's page: the player's profile and friends there, gifts and
// invitations, posts and payments. Only a build for the web makes it; devices have no such page.
class FacebookController : public BaseManager {
public:
    static constexpr const char* FB_DISPLAY_MODE_DIALOG = "dialog";
    static constexpr const char* FB_PURCHASE_ITEM = "FB_PURCHASE_ITEM";
    static constexpr const char* FB_PURCHASE_PACKAGE = "FB_PURCHASE_PACKAGE";
    static constexpr const char* FB_PURCHASE_COLLECTION = "FB_PURCHASE_COLLECTION";
    static constexpr const char* FB_IMAGE_SIZE_SQUARE = "square";
    static constexpr const char* FB_IMAGE_SIZE_SMALL = "small";
    static constexpr const char* FB_IMAGE_SIZE_NORMAL = "normal";
    static constexpr const char* FB_IMAGE_SIZE_LARGE = "large";

    using Text = const std::string&;
    using PictureDone = std::function<void(std::shared_ptr<rt::Bitmap>)>;
    using BuyDone = std::function<void(bool success, Text orderId)>;

    // `graph`: null where the page around the game can't be talked to.
    explicit FacebookController(SocialGraph* graph) : mGraph(graph) {}

    void login();
    bool available() const { return mGraph; }
    bool loggedIn() const { return mLoggedIn; } // the game server was asked to log the player in
    Text appId() const { return mAppID; }
    Text thirdPartyId() const { return mThirdPartyId; }
    Text image() const { return mUserImgURL; }
    double creditsBalance() const { return mCreditsBalance; } // -1 until known
    const std::map<std::string, AppRequests>& requests() const { return mRequests; }

    const FacebookPlayerInfo* me() const { return getPlayerInfo(mUID); }
    const FacebookPlayerInfo* getPlayerInfo(Text uid) const; // null until read
    void getOtherPlayerInfo(Text uid, std::function<void(Text userId)> callBack);
    void loadProfilePicture(Text uid, PictureDone callBack, Text size = FB_IMAGE_SIZE_SQUARE);

    // --- gifts, invitations and posts
    void sendGifts(Text itemId, Text title, Text message = "", int itemCount = 1, int max_recipients = -1);
    void sendNeighborRequest(Text title, Text message);
    void acceptOrIgnoreRequest(Text requestId, bool accept);
    bool sendNeedItemRequest(Text itemId, Text title, Text text, Text itemThumbURL); // once a day for each item
    bool postToWall(Text title, Text text, Text description, Text itemThumbURL);

    // --- money
    void requestCreditsBalance();
    void requestBuyItem(Text purchaseType, Text id, int count, int totalPrice, BuyDone onBuy);
    void requestBuyCredits();

    void handle_getCreditsAndGamerInfo(const getCreditsAndGamerInfoMessage& reply);
    void handle_getThirdPartyId(const getThirdPartyIdMessage& reply);
    void handle_getRequestsInfo(const getRequestsInfoMessage& reply);
    void handle_getRequestedItems(const getRequestedItemsMessage& reply);
    void handle_claimRequest(const claimRequestMessage&) {}

protected:
    void onInitManager() override { requestCreditsBalance(); }

private:
    SocialGraph::Answer whileAlive(SocialGraph::Answer answer) const;
    void openDialog(Text dialog, const rt::Json& parameters, SocialGraph::Answer onResult);
    void openRequestDialog(Text title, Text message, int mostRecipients, SocialGraph::Answer onSent);
    void openFeedDialog(rt::Json parameters, Text itemThumbURL, SocialGraph::Answer onPosted);

    void onLogin(const rt::Json& session);
    void onProfile(const rt::Json& profile);
    void addPlayer(const rt::Json& profile);
    void loadRequests();
    void onRequests(const rt::Json& requests);
    void reportSent(Text action, Text itemId, Text viralType);

    SocialGraph* mGraph;
    std::string mAppID, mAccessToken, mUID, mUserImgURL, mThirdPartyId;
    bool mLoggedIn = false;
    std::map<std::string, AppRequests> mRequests; // by id
    double mCreditsBalance = -1;
    std::optional<double> mLastCreditsBalanceRequestTime; // ms since start
    std::map<std::string, FacebookPlayerInfo> mPlayersInfo;
    std::map<std::string, std::shared_ptr<const rt::Image>> mImagesCache; // by user and size
    std::set<std::string> mTodayRequestItems;
};

} // namespace game
