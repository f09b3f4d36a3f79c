/*
 * Links the game's purchase requests to a store kit, by named calls one way and named events the
 * other. The constructor subscribes and starts the kit; once that reports "skInit", onInit begins
 * to listen for requests and asks for the product details. A request is announced as started and
 * handed to the kit, whose answer ends in onPurchased, onCancelled or onFailed. The last two tell
 * the game the outcome, while a success goes to the purchase manager with its receipt.
 */
#include "game/Controllers/iTunesStoreController.h"

#include "game/Backend/Configuration/ConfigurationManager.h"
#include "game/Backend/InAppPurchase/Data/MobileProductData.h"
#include "game/BackendInterfaces/IInAppPurchaseManager.h"
#include "game/Events/InAppPurchaseStatusEvent.h"
#include "game/Events/PurchaseRequestEvent.h"
#include "game/QWBackend.h"
#include "game/utils/GlobalEvents.h"
#include "runtime/data/Json.h"
#include "runtime/data/Text.h"
#include "runtime/loop/Log.h"
#include "runtime/services/Services.h"

namespace game {
namespace {

void log(const std::string& message)
{
    if (QWBackend::configuration()->isDebug()) rt::log("STORE :: " + message);
}

void tell(const char* status) { GlobalEvents::dispatchEvent(InAppPurchaseStatusEvent(status)); }

} // namespace

iTunesStoreController::iTunesStoreController(rt::Service& storeKit) : mStoreKit(storeKit)
{
    // Subscribed before the call of "init", so that an answer given during that call isn't missed.
    storeKit.addEventListener("skInit", this, &iTunesStoreController::onInit);
    storeKit.addEventListener("skProductDetailsLoaded", this, &iTunesStoreController::onProductDetails);
    storeKit.addEventListener("skProductDetailsFailed", this, &iTunesStoreController::onProductDetailsFailed);
    storeKit.addEventListener("skPurchaseSucceeded", this, &iTunesStoreController::onPurchased);
    storeKit.addEventListener("skPurchaseCancelled", this, &iTunesStoreController::onCancelled);
    storeKit.addEventListener("skPurchaseFailed", this, &iTunesStoreController::onFailed);
    storeKit.call("init");
}

void iTunesStoreController::onInit()
{
    // Only from here on are requests heard: one dispatched before the kit is ready doesn't reach
    // this controller.
    GlobalEvents::addEventListener(PurchaseRequestEvent::PURCHASE_REQUEST, this,
                                   &iTunesStoreController::onPurchaseRequest);
    std::string ids;
    // Joins the ids with commas and none at the front: "a" and "b" become "a,b". Without products
    // the kit is called with an empty list.
    for (const MobileProductData* product : QWBackend::inAppPurchase()->productsList())
        ids += (ids.empty() ? "" : ",") + product->itunesProductId();
    mStoreKit.call("loadProductDetails", {{"ids", ids}});
}

void iTunesStoreController::onPurchaseRequest(PurchaseRequestEvent& event)
{
    tell(InAppPurchaseStatusEvent::STATUS_START_PURCHASE);
    // The request carries the game's own product id; the kit is given the iTunes id found through
    // it. For an unknown product the start is followed by a failure at once, so listeners aren't
    // left waiting.
    const MobileProductData* product = QWBackend::inAppPurchase()->getProductData(event.productId());
    if (!product) return tell(InAppPurchaseStatusEvent::STATUS_FAILED_PURCHASE);
    mStoreKit.call("purchaseProduct",
                   {{"productId", product->itunesProductId()}, {"quantity", std::to_string(event.count())}});
}

void iTunesStoreController::onProductDetails(rt::ServiceEvent& event)
{
    if (!event["invalidProductIds"].empty()) log("there are invalid store items");
}

void iTunesStoreController::onProductDetailsFailed() { log("Can't get products details"); }

void iTunesStoreController::onPurchased(rt::ServiceEvent& event)
{
    log("SUCCESS " + event["productId"]);
    const std::string& receipt = event["receipt"];
    // The receipt's own text decides, in any case of letters, whether the purchase is handled as a
    // sandbox one. No status is told here, unlike after a cancellation or failure.
    const bool isSandbox = rt::lowerCase(receipt).find("sandbox") != std::string::npos;
    QWBackend::inAppPurchase()->processPurchase(
        receipt, rt::Json::object({{"transactionId", event["transactionId"]}, {"productId", event["productId"]}}),
        isSandbox);
}

void iTunesStoreController::onCancelled(rt::ServiceEvent& event)
{
    log("the user decided not to buy " + event["productId"]);
    tell(InAppPurchaseStatusEvent::STATUS_CANCEL_PURCHASE);
}

void iTunesStoreController::onFailed(rt::ServiceEvent& event)
{
    log("there was an error buying the product:" + event["text"]);
    tell(InAppPurchaseStatusEvent::STATUS_FAILED_PURCHASE);
}

} // namespace game
