#include "runtime/services/ServiceAnswers.h"

#include "runtime/data/Json.h"
#include "runtime/data/Text.h"

#include <algorithm>
#include <cmath>
#include <random>

namespace rt {
namespace {

using Call = Service::Call;

constexpr const char* REFUSED = "refused by the stand-in";

// Never given twice, not by a later run either: the game server knows purchases by it.
std::string newOrderId()
{
    std::random_device random;
    return std::to_string(random()) + "-" + std::to_string(random());
}

// What the player has bought and the game hasn't consumed: the values of each purchase.
Json owned(const Service& service)
{
    const std::string& purchases = service.state("owned");
    return purchases.empty() ? Json::array() : Json::parse(purchases);
}

void googlePurchase(Service& service, const Call& call, bool accepted)
{
    const std::string& itemId = call["itemId"];
    if (!accepted) return service.raise("purchaseFailed", {{"itemId", itemId}, {"text", REFUSED}});
    const std::string order = newOrderId(), token = "token-" + order;
    const std::string now = numberToText(std::trunc(service.utc()));
    Json receipt;
    receipt.set("orderId", order);
    receipt.set("productId", itemId);
    receipt.set("purchaseTime", textToNumber(now));
    receipt.set("purchaseToken", token);
    const ServiceValues purchase = {{"itemId", itemId},
                                    {"token", token},
                                    {"itemType", "inapp"},
                                    {"payload", ""},
                                    {"orderId", order},
                                    {"purchaseTime", now},
                                    {"signature", base64Encode(asBytes(md5Hex(asBytes(token))))},
                                    {"json", receipt.dump()}};
    Json entry, all = owned(service);
    for (const auto& [name, value] : purchase) entry.set(name, value);
    all.push(entry);
    service.setState("owned", all.dump());
    service.raise("purchaseSucceeded", purchase);
}

void googleConsume(Service& service, const Call& call, bool accepted)
{
    Json left = Json::array();
    const Json all = owned(service);
    for (const Json& purchase : all.items())
        if (purchase["itemId"].asText() != call["itemId"]) left.push(purchase);
    if (!accepted || left.size() == all.size())
        return service.raise("consumeFailed", {{"errorId", "8"}, {"text", REFUSED}});
    service.setState("owned", left.dump());
    service.raise("consumeSucceeded", {{"itemId", call["itemId"]}});
}

void applePurchase(Service& service, const Call& call, bool accepted)
{
    const std::string& id = call["productId"];
    if (!accepted) return service.raise("skPurchaseFailed", {{"productId", id}, {"text", REFUSED}});
    const std::string order = newOrderId();
    service.raise("skPurchaseSucceeded",
                  {{"productId", id}, {"transactionId", order}, {"receipt", "Sandbox receipt " + order}});
}

// Raises one of two events, with the call's own values.
Service::Answer either(const std::string& success, const std::string& failure)
{
    return [success, failure](Service& service, const Call& call, bool accepted) {
        ServiceValues values = call.values;
        if (!accepted) values["text"] = REFUSED;
        service.raise(accepted ? success : failure, std::move(values));
    };
}

// Answers once the player has watched or closed what the network shows.
Service::Answer afterAd(const Service::Answer& answer)
{
    return [answer](Service& service, const Call& call, bool accepted) {
        if (!accepted) return answer(service, call, false);
        service.showAd([&service, call, answer](bool toTheEnd) { answer(service, call, toTheEnd); });
    };
}

void colonyAdFinished(Service& service, const Call&, bool toTheEnd)
{
    service.raise("status", {{"level", "AdColony"}, {"code", toTheEnd ? "AdFinished|true" : "AdFinished|false"}});
}

// Offer walls pay into an account that the game then empties.
int account(const Service& service) { return static_cast<int>(textToNumber(service.state("account"))); }

void payReward(Service& service) { service.setState("account", std::to_string(account(service) + OFFER_WALL_PAYS)); }

void tapJoyPoints(Service& service, const Call& call, bool)
{
    const int spent = static_cast<int>(textToNumber(call["points"]));
    service.setState("account", std::to_string(std::max(0, account(service) - spent)));
    service.raise("points", {{"total", service.state("account")}});
}

} // namespace

const std::map<std::string, std::map<std::string, Service::Answer>>& serviceAnswers()
{
    static const std::map<std::string, std::map<std::string, Service::Answer>> answers{
        {"googleBilling",
         {{"start", either("ready", "notSupported")}, // key
          {"loadInventory",                           // ids: joined by commas, or none
           [](Service& service, const Call& call, bool accepted) {
               if (accepted)
                   service.raise("inventoryLoaded", {{"details", call["ids"]}, {"owned", owned(service).dump()}});
               else
                   service.raise("inventoryFailed", {{"text", REFUSED}});
           }},
          {"purchase", googlePurchase}, // itemId
          {"consume", googleConsume}}}, // itemId
        {"storeKit",
         {{"init", [](Service& service, const Call&, bool) { service.raise("skInit"); }},
          {"loadProductDetails", either("skProductDetailsLoaded", "skProductDetailsFailed")}, // ids
          {"purchaseProduct", applePurchase}}},                                               // productId, quantity
        {"KorvaneUtils", {{"showStoreProduct", either("STORE_DISMISSED", "STORE_FAILED")}}},  // itemId
        {"googleGames",
         {{"create", // who signed in before is signed in again
           [](Service& service, const Call&, bool accepted) {
               if (accepted && service.is("signedIn")) service.raise("signInSucceeded");
           }},
          {"signIn",
           [](Service& service, const Call&, bool accepted) {
               service.setState("signedIn", accepted ? "true" : "false");
               service.raise(accepted ? "signInSucceeded" : "signInFailed", {{"reason", accepted ? "" : REFUSED}});
           }},
          {"signOut", [](Service& service, const Call&, bool) { service.setState("signedIn", "false"); }},
          {"unlock", either("unlockSucceeded", "unlockFailed")}, // id
          {"showAchievements", either("viewDismissed", "viewDismissed")}}},
        {"gameCenter",
         {{"authenticate", either("authenticationSucceeded", "authenticationFailed")},
          {"report", either("reportSucceeded", "reportFailed")}}}, // id, percent
        {"SponsorPay",
         {{"start", // appId, userId, securityToken
           [](Service& service, const Call&, bool) { service.setState("credentials", "stand-in"); }},
          {"requestOffers", // currency, credentials
           [](Service& service, const Call&, bool accepted) {
               service.raise("offers", {{"available", accepted ? "true" : "false"}});
           }},
          {"showOffer", afterAd([](Service& service, const Call&, bool toTheEnd) {
               service.raise("activityEnded",
                             {{"activity", "offer"}, {"result", toTheEnd ? "CLOSE_FINISHED" : "CLOSE_ABORTED"}});
           })}}},
        {"TrialPay",
         {{"startBalanceChecks", // what an earlier run has earned and not fetched is told now
           [](Service& service, const Call&, bool) {
               if (account(service) > 0) service.raise("balanceUpdated");
           }},
          {"open", // touchpoint
           afterAd([](Service& service, const Call& call, bool toTheEnd) {
               service.raise("closed", call.values);
               if (!toTheEnd) return;
               payReward(service);
               service.raise("balanceUpdated", call.values);
           })},
          {"withdraw", // touchpoint; the amount is the state "account" before the call
           [](Service& service, const Call&, bool) { service.setState("account", "0"); }}}},
        {"Kiip",
         {{"saveMoment", // id, value
           afterAd([](Service& service, const Call& call, bool toTheEnd) {
               service.raise("momentSaved", call.values);
               service.raise("contentReceived", {{"quantity", toTheEnd ? "1" : "0"}});
           })}}},
        {"TapJoy",
         {{"getPoints", tapJoyPoints},
          {"spendPoints", tapJoyPoints}, // points
          {"showOffers", afterAd([](Service& service, const Call&, bool toTheEnd) {
               if (toTheEnd) payReward(service);
               service.raise("viewClosed", {{"type", "0"}});
           })}}},
        {"AdColony",
         {{"configure", // options, appId, zone
           [](Service& service, const Call&, bool accepted) {
               service.setState("videoAvailable", accepted ? "true" : "false");
           }},
          {"showVideo", // zone
           [](Service& service, const Call& call, bool accepted) {
               service.raise("status", {{"level", "AdColony"}, {"code", "AdStarted"}});
               afterAd(colonyAdFinished)(service, call, accepted);
           }}}},
        {"MediaBrix",
         {{"initialise", either("started", "started")}, // baseUrl, appId
          {"load", either("adReady", "adUnavailable")}, // zone, loadingText
          {"show",                                      // zone
           afterAd([](Service& service, const Call& call, bool toTheEnd) {
               if (toTheEnd) service.raise("rewardConfirmed", call.values);
               service.raise("adClosed", call.values);
           })}}},
        {"deviceServices",
         {{"register", [](Service& service, const Call&,
                          bool accepted) { service.setState("registered", accepted ? "true" : "false"); }}}},
        {"Flurry", {}},
        {"installTracker", {}},
    };
    return answers;
}

} // namespace rt
