// Gifts and invitations that wait for the player, and those that he sends; his posts and payments.
#include "game/Backend/Authentication/AuthenticationManager.h"
#include "game/Backend/Configuration/ConfigurationManager.h"
#include "game/Backend/Core.h"
#include "game/Backend/Facebook/Events/FacebookEvents.h"
#include "game/Backend/Facebook/FacebookController.h"
#include "game/Backend/Facebook/PHP/FacebookPHP.h"
#include "game/Backend/Metrics/MetricsManager.h"
#include "game/Backend/PHPLayer.h"
#include "game/Backend/SwrveMetrics/SwrveMetricsManager.h"
#include "game/utils/Download/DownloadManager.h"
#include "runtime/Runtime.h"
#include "runtime/data/Text.h"

#include <cmath>
#include <filesystem>

namespace game {
namespace {

// Engagement reports carry the username of the game's own login, while the commands to PHPLayer
// below carry mUID, the network's id.
void report(const char* loop, const std::string& action, const std::string& data1 = "", const std::string& data2 = "")
{
    Core::metrics()->sendEngagementMetrics(loop, Core::authentication()->getUsername(), action, data1, data2);
}

std::string digest(const std::string& text) { return rt::md5Hex(rt::asBytes(text)); }

} // namespace

void FacebookController::loadRequests()
{
    // Emptied first, so requests answered since the last load don't linger when the new list
    // arrives.
    mRequests.clear();
    mGraph->api("/me/apprequests", whileAlive([this](const rt::Json& requests) { onRequests(requests); }));
}

// Keeps the requests meant for this game and this player, then asks the game server for their
// type, item and count. Until handle_getRequestsInfo has run, the stored entries have an empty
// type and a count of 0.
void FacebookController::onRequests(const rt::Json& requests)
{
    std::string ids;
    for (const rt::Json& request : requests.items()) {
        if (request["application"]["id"].asText() != mAppID || request["to"]["id"].asText() != mUID) continue;
        // With mUID "12" the id "55_12" is kept as "55", the form the game server is asked with;
        // acceptOrIgnoreRequest puts the ending back.
        const std::string id = rt::replaceAll(request["id"].asText(), "_" + mUID, "");
        mRequests.insert_or_assign(id, AppRequests(request));
        ids += (ids.empty() ? "" : ",") + id;
    }
    // There is nothing to ask the server about, so the event goes out at once; otherwise listeners
    // would wait for a reply that never comes.
    if (ids.empty()) return dispatchEvent(rt::Event(FacebookEvents::REQUESTS_READY));
    PHPLayer::fetchUrl(FacebookPHP::build("getRequestsInfo", {{"requestIds", ids}, {"username", mUID}}));
}

// Completes the entries that onRequests stored and drops those with a result code of 0 or less. An
// id that is in the reply but no longer in the map is passed over, as the player may have answered
// it meanwhile.
void FacebookController::handle_getRequestsInfo(const getRequestsInfoMessage& reply)
{
    if (!reply.isOk()) return;
    bool isAnyReady = false;
    for (const rt::Json& info : reply.dataObject().items()) {
        const std::string& id = info["requestId"].asText();
        if (BaseJsonContainer::toInt(info["resultCode"]) <= 0) {
            mGraph->deleteObject("/" + id + "/");
            mRequests.erase(id);
        } else if (const auto open = mRequests.find(id); open != mRequests.end()) {
            open->second.type = info["type"].asText();
            open->second.itemId = info["itemId"].asText();
            open->second.count = BaseJsonContainer::toInt(info["count"]);
            isAnyReady = true;
        }
    }
    if (isAnyReady) dispatchEvent(rt::Event(FacebookEvents::REQUESTS_READY));
}

void FacebookController::handle_getRequestedItems(const getRequestedItemsMessage& reply)
{
    // The server's list replaces the local one, including items that sendNeedItemRequest added.
    mTodayRequestItems.clear();
    for (const rt::Json& item : reply.dataObject().items()) mTodayRequestItems.insert(item["itemId"].asText());
}

void FacebookController::acceptOrIgnoreRequest(Text requestId, bool accept)
{
    if (!mGraph) return;
    // The entry is needed for its type, so the metrics come before the erase; an id that isn't in
    // the map skips only the metrics.
    if (const auto open = mRequests.find(requestId); open != mRequests.end()) {
        const bool isInvitation = open->second.type == AppRequests::NEIGHBOR_REQUEST_TYPE;
        const char* response = isInvitation ? ViralIncoming::INVITE_RESPONSE : ViralIncoming::GIFT_RESPONSE;
        report(EngagementCatergoris::INCOMING_MESSAGE, response, accept ? "true" : "false");
        Core::swrveMetrics()->reportViralIncoming(response);
    }
    // Ignoring isn't reported to the game server; the request is just deleted at the network, as
    // an accepted one is too.
    if (accept) PHPLayer::fetchUrl(FacebookPHP::build("claimRequest", {{"requestId", requestId}, {"username", mUID}}));
    mGraph->deleteObject("/" + requestId + "_" + mUID + "/");
    mRequests.erase(requestId);
    dispatchEvent(rt::Event(FacebookEvents::REQUESTS_UPDATED));
}

// `onResult` runs only when the player has finished the dialog.
void FacebookController::openDialog(Text dialog, const rt::Json& parameters, SocialGraph::Answer onResult)
{
    if (!mGraph) return;
    // Null stands for a dialog that was left unfinished. The whileAlive around this also covers
    // the controller that onResult captures.
    const auto whenFinished = [onResult = std::move(onResult)](const rt::Json& result) {
        if (!result.isNull()) onResult(result);
    };
    mGraph->ui(dialog, parameters, whileAlive(whenFinished), FB_DISPLAY_MODE_DIALOG);
}

void FacebookController::openRequestDialog(Text title, Text message, int mostRecipients, SocialGraph::Answer onSent)
{
    rt::Json parameters =
        rt::Json::object({{"message", message}, {"title", title}, {"filters", rt::Json::array({"all"})}, {"data", ""}});
    // A limit of 0 or less, such as the -1 default of sendGifts, is left out, so the dialog is
    // given no limit.
    if (mostRecipients > 0) parameters.set("max_recipients", mostRecipients);
    openDialog("apprequests", parameters, std::move(onSent));
}

void FacebookController::reportSent(Text action, Text itemId, Text viralType)
{
    report(EngagementCatergoris::OUTGOING_MESSAGE, action, itemId);
    Core::swrveMetrics()->reportViralOutgoing(viralType, itemId);
}

void FacebookController::sendGifts(Text itemId, Text title, Text message, int itemCount, int max_recipients)
{
    // The captures copy itemId, as the caller's string may be gone when the player finishes the
    // dialog.
    openRequestDialog(title, message, max_recipients, [this, itemId, itemCount](const rt::Json& result) {
        reportSent("GiftSent", itemId, ViralOutgoing::GIFT_SENT);
        PHPLayer::fetchUrl(FacebookPHP::build("sendRequest", {{"type", AppRequests::GIFT_REQUEST_TYPE},
                                                              {"itemId", itemId},
                                                              {"count", std::to_string(itemCount)},
                                                              {"requestResult", result.dump()},
                                                              {"username", mUID}}));
    });
}

void FacebookController::sendNeighborRequest(Text title, Text message)
{
    openRequestDialog(title, message, -1, [this](const rt::Json& result) {
        reportSent("InviteSent", "", ViralOutgoing::INVITE_NEIGHBOUR);
        // An invitation has no item, so the item id is empty and the count is "-1".
        PHPLayer::fetchUrl(FacebookPHP::build("sendRequest", {{"type", AppRequests::NEIGHBOR_REQUEST_TYPE},
                                                              {"itemId", ""},
                                                              {"count", "-1"},
                                                              {"requestResult", result.dump()},
                                                              {"username", mUID}}));
        dispatchEvent(rt::Event(FacebookEvents::REQUESTED_NEIGHBOURS));
    });
}

void FacebookController::openFeedDialog(rt::Json parameters, Text itemThumbURL, SocialGraph::Answer onPosted)
{
    // "items/a.jpg" and "items/a" both become "items/a.png" before the CDN address is made.
    const std::string picture =
        Core::download()->getCDNUrl(std::filesystem::path(itemThumbURL).replace_extension(".png").string());
    parameters.set("picture", picture);
    parameters.set("source", picture);
    openDialog("/feed", parameters, std::move(onPosted));
}

// Returns false only if the item has been asked for today. A result of true doesn't tell that the
// post was made, as the player may still close the dialog.
bool FacebookController::sendNeedItemRequest(Text itemId, Text title, Text text, Text itemThumbURL)
{
    if (mTodayRequestItems.contains(itemId)) {
        dispatchEvent(CantSendItemRequestEvent());
        return false;
    }
    // Nobody can guess the address of somebody else's post.
    const std::string now = rt::numberToText(std::trunc(rt::runtime().clock->utc()));
    // Two digests of 32 hex digits each make a key of 64. It is computed once and captured,
    // because the link in the post and the needItemRequest command must name the same request.
    const std::string key = digest(mAccessToken) + digest(now + mUID + (me() ? me()->name() : "") + mAccessToken);
    const std::string link = Core::configuration()->facebookAppLocation() + "/Code/fb_requests.html?userId=" + mUID +
                             "&need=" + itemId + "&key=" + key + "&itemId=" + itemId;
    openFeedDialog(rt::Json::object({{"link", link}, {"name", title}, {"caption", text}}), itemThumbURL,
                   [this, itemId, key](const rt::Json&) {
                       reportSent("RequestItemHelp", itemId, ViralOutgoing::REQUEST_ITEM_HELP);
                       dispatchEvent(rt::Event(FacebookEvents::WALL_POST));
                       PHPLayer::fetchUrl(FacebookPHP::build(
                           "needItemRequest", {{"requestId", key}, {"username", mUID}, {"itemId", itemId}}));
                       // Marked only after the dialog is finished, so closing it leaves the item
                       // open for another try today.
                       mTodayRequestItems.insert(itemId);
                   });
    return true;
}

// Unlike an item request, a finished post is only reported to the metrics: no event, no command to
// the game server and no daily limit.
bool FacebookController::postToWall(Text title, Text text, Text description, Text itemThumbURL)
{
    const std::string link = Core::configuration()->facebookAppLocation() + "?refererUserId=" + mUID;
    openFeedDialog(rt::Json::object({{"link", link}, {"name", title}, {"caption", text}, {"description", description}}),
                   itemThumbURL,
                   [this](const rt::Json&) { reportSent("HelpedNeighbor", "", ViralOutgoing::HELPED_NEIGHBOR); });
    return true;
}

void FacebookController::requestBuyItem(Text purchaseType, Text id, int count, int totalPrice, BuyDone onBuy)
{
    // Answered at once, so that the caller isn't left waiting for a dialog that can't open.
    if (!mGraph) return onBuy(false, "");
    const rt::Json order =
        rt::Json::object({{"purchaseType", purchaseType}, {"id", id}, {"count", count}, {"totalPrice", totalPrice}});
    const auto onResult = [this, id, count, totalPrice, onBuy = std::move(onBuy)](const rt::Json& result) {
        const bool isSettled = result["status"].asText() == "settled";
        if (isSettled) {
            report(EngagementCatergoris::MONETIZATION, MetricsMonetizationActionTypes::REAL_BUY_ITEM, id,
                   std::to_string(count));
            dispatchEvent(FBItemBoughtEvent(totalPrice));
        }
        onBuy(isSettled, result["order_id"].asText());
    };
    // Calls ui directly instead of openDialog, which would swallow a null result: onBuy must also
    // hear of a purchase that the player gave up. Without the status "settled" it gets false.
    mGraph->ui("pay", rt::Json::object({{"method", "pay"}, {"order_info", order}, {"purchase_type", "item"}}),
               whileAlive(onResult), FB_DISPLAY_MODE_DIALOG);
}

void FacebookController::requestBuyCredits()
{
    // The result isn't used; mCreditsBalance changes only when handle_getCreditsAndGamerInfo gets
    // a reply.
    openDialog("pay", rt::Json::object({{"method", "pay"}, {"credits_purchase", true}}), [](const rt::Json&) {});
}

} // namespace game
