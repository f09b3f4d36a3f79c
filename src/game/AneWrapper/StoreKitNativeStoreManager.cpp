/*
 * Connects the base store manager to two services: "storeKit" for purchases and "KorvaneUtils" for
 * product pages inside the app. The constructor registers the listeners and requests the product
 * details. Later the base class starts purchases and pages through the overrides, and the outcome
 * comes back as an event. Purchases end in the handlers of the base, product pages in a global
 * status event.
 */
#include "game/AneWrapper/StoreKitNativeStoreManager.h"

#include "game/AneWrapper/AppleAdvertiserId.h"
#include "game/Backend/Configuration/ConfigurationManager.h"
#include "game/Events/InAppPurchaseStatusEvent.h"
#include "game/QWBackend.h"
#include "game/utils/GlobalEvents.h"
#include "runtime/Runtime.h"
#include "runtime/data/Json.h"
#include "runtime/data/Text.h"
#include "runtime/services/Services.h"

namespace game {

StoreKitNativeStoreManager::StoreKitNativeStoreManager()
    : mStoreKit((*rt::runtime().services)["storeKit"]), mKorvaneUtils((*rt::runtime().services)["KorvaneUtils"])
{
    // Both early returns also skip the product pages, so without working purchases neither service
    // gets a listener.
    if (!mStoreKit.supported()) return;
    // The service exists, but this device doesn't allow purchases.
    if (!mStoreKit.available()) {
        log("this device has purchases disabled.");
        return;
    }
    initizlizeIOS6Support();
    init();
}

void StoreKitNativeStoreManager::initizlizeIOS6Support()
{
    if (!mKorvaneUtils.supported()) return log("KorvaneUtils is not supported on this platform (not ios!)");
    // Records that the service exists, whatever the system's version, and so comes before the
    // availability check. The configuration's flag further down is raised after that check, when
    // the listeners are in place.
    AppleAdvertiserId::isKorvaneUtilsCreated = true;
    if (!mKorvaneUtils.available()) return log("current os doesn't support this extension (needs ios6).");
    mKorvaneUtils.addEventListener("STORE_DISMISSED", this, &StoreKitNativeStoreManager::onStoreDismissed);
    mKorvaneUtils.addEventListener("STORE_FAILED", this, &StoreKitNativeStoreManager::onStoreFailed);
    QWBackend::configuration()->setIOS6Supported(true);
}

void StoreKitNativeStoreManager::init()
{
    // The listeners come before the first request, so that its answer finds a receiver.
    mStoreKit.addEventListener("skProductDetailsLoaded", this, &StoreKitNativeStoreManager::onProductDetails);
    mStoreKit.addEventListener("skProductDetailsFailed", this, &StoreKitNativeStoreManager::onProductDetailsFailed);
    mStoreKit.addEventListener("skPurchaseSucceeded", this, &StoreKitNativeStoreManager::onPurchased);
    mStoreKit.addEventListener("skPurchaseCancelled", this, &StoreKitNativeStoreManager::onCancelled);
    mStoreKit.addEventListener("skPurchaseFailed", this, &StoreKitNativeStoreManager::onFailed);
    // Virtual, but called during construction, so the version of this class runs even if a
    // subclass overrides it.
    loadProductDetails(getProductIDs());
}

void StoreKitNativeStoreManager::loadProductDetails(const std::vector<std::string>& productIds)
{
    std::string ids;
    // Joins the ids with commas and none in front: "a" and "b" give "a,b". An empty list gives an
    // empty text, which is still sent.
    for (const std::string& id : productIds) ids += (ids.empty() ? "" : ",") + id;
    mStoreKit.call("loadProductDetails", {{"ids", ids}});
}

void StoreKitNativeStoreManager::startNativePurchase(const std::string& productId, int quantity)
{
    // Checked again because the object exists on other platforms too, where the constructor has
    // returned early.
    if (mStoreKit.supported())
        mStoreKit.call("purchaseProduct", {{"productId", productId}, {"quantity", std::to_string(quantity)}});
}

void StoreKitNativeStoreManager::showStoreProductView(const std::string& productId)
{
    if (mKorvaneUtils.supported()) mKorvaneUtils.call("showStoreProduct", {{"itemId", productId}});
}

void StoreKitNativeStoreManager::onProductDetails(rt::ServiceEvent& event)
{
    // The details themselves aren't kept here; just the ids that the store rejected are logged.
    if (const std::string& ids = event["invalidProductIds"]; !ids.empty()) log("there are invalid store items: " + ids);
}

// Logged without a retry; purchases can still be started by id.
void StoreKitNativeStoreManager::onProductDetailsFailed() { log("Can't get products details"); }

void StoreKitNativeStoreManager::onPurchased(rt::ServiceEvent& event)
{
    const std::string& receipt = event["receipt"];
    // The receipt itself tells test purchases from real ones. The search ignores case, so
    // "Sandbox" matches; a receipt without the word counts as real.
    const bool isSandbox = rt::lowerCase(receipt).find("sandbox") != std::string::npos;
    // The receipt goes along unchanged, with the ids of the transaction and the product beside it
    // as JSON.
    handleCompletedPurchase(
        receipt, rt::Json::object({{"transactionId", event["transactionId"]}, {"productId", event["productId"]}}),
        isSandbox, "itunes");
}

void StoreKitNativeStoreManager::onCancelled(rt::ServiceEvent& event) { handleCanceledPurchase(event["productId"]); }

// The service's error text is passed on with the product, unlike for a cancelled purchase.
void StoreKitNativeStoreManager::onFailed(rt::ServiceEvent& event)
{
    handleFailedPurchase(event["productId"], event["text"]);
}

// Closing a product page counts as a cancelled purchase. It bypasses handleCanceledPurchase(), and
// the item's id goes to the log alone, since the event is built from the status.
void StoreKitNativeStoreManager::onStoreDismissed(rt::ServiceEvent& event)
{
    log("the user decided not to buy " + event["itemId"]);
    GlobalEvents::dispatchEvent(InAppPurchaseStatusEvent(InAppPurchaseStatusEvent::STATUS_CANCEL_PURCHASE));
}

// The counterpart for errors, which differs from a dismissal in the status it sends.
void StoreKitNativeStoreManager::onStoreFailed(rt::ServiceEvent& event)
{
    log("there was an error buying the product:" + event["itemId"]);
    GlobalEvents::dispatchEvent(InAppPurchaseStatusEvent(InAppPurchaseStatusEvent::STATUS_FAILED_PURCHASE));
}

} // namespace game
