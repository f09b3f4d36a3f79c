/*
 * Takes a purchase from the game's request to the platform's store and brings the outcome back.
 * onPurchaseRequested announces the start, looks the product up and hands it to
 * startNativePurchase. The three handlers take the result: failure and cancelling become a status
 * event and a metric, while a completed purchase goes on to the in-app purchase manager.
 */
#include "game/AneWrapper/BaseNativeStoreManager.h"

#include "game/Backend/Configuration/ConfigurationManager.h"
#include "game/Backend/Core.h"
#include "game/Backend/FlurryMetrics/FlurryMetricsManager.h"
#include "game/Backend/InAppPurchase/Data/MobileProductData.h"
#include "game/BackendInterfaces/IInAppPurchaseManager.h"
#include "game/Events/InAppPurchaseStatusEvent.h"
#include "game/Events/PurchaseRequestEvent.h"
#include "game/QWBackend.h"
#include "game/utils/GlobalEvents.h"
#include "runtime/data/Json.h"
#include "runtime/loop/Log.h"

namespace game {
namespace {

constexpr const char* OFFER_WALL = "hardCurrency0_offerwall"; // a button among the products, never sold

void tell(const char* status) { GlobalEvents::dispatchEvent(InAppPurchaseStatusEvent(status)); }

} // namespace

BaseNativeStoreManager::BaseNativeStoreManager()
{
    // Requests are heard from construction on, without a separate call to start.
    GlobalEvents::addEventListener(PurchaseRequestEvent::PURCHASE_REQUEST, this,
                                   &BaseNativeStoreManager::onPurchaseRequested);
}

void BaseNativeStoreManager::log(const std::string& message)
{
    if (QWBackend::configuration()->isDebug()) rt::log("[NativeStoreManager] :: " + message);
}

std::vector<std::string> BaseNativeStoreManager::getProductIDs()
{
    std::vector<std::string> ids;
    // Two kinds of id meet here: the offer wall is recognised by the game's own, but the list
    // holds those of the store.
    for (const MobileProductData* product : QWBackend::inAppPurchase()->productsList())
        if (product->productId() != OFFER_WALL) ids.push_back(product->itunesProductId());
    return ids;
}

void BaseNativeStoreManager::onPurchaseRequested(PurchaseRequestEvent& request)
{
    // Told before anything is checked, so listeners see a start ahead of every failure: an unknown
    // product gives start, then failed.
    tell(InAppPurchaseStatusEvent::STATUS_START_PURCHASE);
    // This way skips the lookup and the metric. The id goes on as the request gave it and needn't
    // be among the products.
    if (request.iOS6Purchase()) return showStoreProductView(request.productId());
    const MobileProductData* product = QWBackend::inAppPurchase()->getProductData(request.productId());
    if (!product) return handleFailedPurchase(request.productId(), "unknown product");
    log("Purchase request received:" + product->productId() + "/" + product->itunesProductId());
    // Sent before the store is asked, so that it precedes the outcome even if the store answers at
    // once.
    Core::flurryMetrics()->sendEvent("IAP_INITIATED", rt::Json::object({{"productId", product->productId()},
                                                                        {"payAmount", product->payAmount()},
                                                                        {"rewardItemId", product->rewardId()},
                                                                        {"rewardCount", product->rewardCount()}}));
    // From here on the store's id is used, whereas the metric above carries the game's.
    startNativePurchase(product->itunesProductId(), request.count());
}

void BaseNativeStoreManager::handleFailedPurchase(const std::string& productId, const std::string& errorMessage)
{
    log("there was an error buying the product '" + productId + "':" + errorMessage);
    tell(InAppPurchaseStatusEvent::STATUS_FAILED_PURCHASE);
    Core::flurryMetrics()->sendEvent("IAP_FAILED",
                                     rt::Json::object({{"productId", productId}, {"error", errorMessage}}));
}

void BaseNativeStoreManager::handleCanceledPurchase(const std::string& productId)
{
    log("the user decided not to buy " + productId);
    // Cancelling has a status and a metric of its own, so it isn't counted among the failures.
    tell(InAppPurchaseStatusEvent::STATUS_CANCEL_PURCHASE);
    Core::flurryMetrics()->sendEvent("IAP_CANCELLED", rt::Json::object({{"productId", productId}}));
}

void BaseNativeStoreManager::handleCompletedPurchase(const std::string& receipt, const rt::Json& purchaseData,
                                                     bool isSandbox, const std::string& store)
{
    // The receipt is passed on unread, and no status is told here.
    QWBackend::inAppPurchase()->processPurchase(receipt, purchaseData, isSandbox, store);
}

} // namespace game
