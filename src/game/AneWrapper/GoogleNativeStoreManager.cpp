/*
 * Runs purchases through Google's billing and consumes each one only after the game server has
 * answered for it. A purchase arrives either fresh or in the inventory list; both ways lead to
 * report, which passes it on for checking. The answer comes back through onPurchaseResult, matched
 * by purchase token, and triggers the consumption. Two tables in memory, items by token and
 * answered tokens, let these steps meet in either order.
 */
#include "game/AneWrapper/GoogleNativeStoreManager.h"

#include "game/Backend/InAppPurchase/Events/PurchaseResultEvent.h"
#include "game/BackendInterfaces/IInAppPurchaseManager.h"
#include "game/QWBackend.h"
#include "runtime/Runtime.h"
#include "runtime/data/Json.h"
#include "runtime/data/Text.h"
#include "runtime/loop/Log.h"
#include "runtime/services/Services.h"

#include <stdexcept>

namespace game {

GoogleNativeStoreManager::GoogleNativeStoreManager(const std::string& publicKey)
    : mBilling((*rt::runtime().services)["googleBilling"])
{
    // Without billing nothing is registered and isInitialized stays false, so later purchase
    // requests stop at assertInitialized.
    if (!mBilling.supported()) {
        rt::log("(google store not supported!)");
        return;
    }
    QWBackend::inAppPurchase()->addEventListener(PurchaseResultEvent::ON_PURCHASE_RESULT, this,
                                                 &GoogleNativeStoreManager::onPurchaseResult);
    mBilling.addEventListener("ready", this, &GoogleNativeStoreManager::onServiceReady);
    mBilling.addEventListener("notSupported", this, &GoogleNativeStoreManager::onServiceNotSupported);
    mBilling.addEventListener("purchaseSucceeded", this, &GoogleNativeStoreManager::onPurchaseSucceeded);
    mBilling.addEventListener("purchaseFailed", this, &GoogleNativeStoreManager::onPurchaseFailed);
    mBilling.addEventListener("inventoryLoaded", this, &GoogleNativeStoreManager::onInventoryLoaded);
    mBilling.addEventListener("inventoryFailed", this, &GoogleNativeStoreManager::onInventoryFailed);
    mBilling.addEventListener("consumeSucceeded", this, &GoogleNativeStoreManager::onConsumeSucceeded);
    mBilling.addEventListener("consumeFailed", this, &GoogleNativeStoreManager::onConsumeFailed);
    // Starting comes last, so that the events it sets off find their listeners.
    mBilling.call("start", {{"key", publicKey}});
}

void GoogleNativeStoreManager::onServiceReady()
{
    // The only place that sets the flag; until then purchases are refused.
    isInitialized = true;
    loadProductDetails(getProductIDs());
}

void GoogleNativeStoreManager::onServiceNotSupported() { log("android billing service not supported."); }

void GoogleNativeStoreManager::loadProductDetails(const std::vector<std::string>& productIds)
{
    std::string ids;
    for (const std::string& id : productIds) {
        // The game's spelling is remembered for the way back: "GemPack1" and "Coins" are sent as
        // "gempack1,coins", and caseMap leads from "gempack1" to "GemPack1". Ids that differ only
        // in case would share one entry, and the last would win.
        const std::string lower = rt::lowerCase(id);
        caseMap[lower] = id;
        ids += (ids.empty() ? "" : ",") + lower;
    }
    mBilling.call("loadInventory", {{"ids", ids}});
}

// The quantity isn't used; the call names just the item. Before billing is ready the request ends
// with a log line.
void GoogleNativeStoreManager::startNativePurchase(const std::string& productId, int)
{
    log("Start native purchase:" + productId);
    if (assertInitialized()) mBilling.call("purchase", {{"itemId", rt::lowerCase(productId)}});
}

void GoogleNativeStoreManager::showStoreProductView(const std::string&)
{
    // Before billing is ready this only logs; after that it throws, so callers mustn't ask for a
    // product page here.
    if (assertInitialized())
        throw std::logic_error("Show Store Product View Not implemented for google store manager!");
}

void GoogleNativeStoreManager::onPurchaseSucceeded(rt::ServiceEvent& event)
{
    rt::Json purchase;
    // Copying the event's values into JSON gives a fresh purchase the same form as one from the
    // inventory, so report can take both.
    for (const auto& [name, value] : event.values) purchase.set(name, value);
    report(purchase);
}

void GoogleNativeStoreManager::onPurchaseFailed(rt::ServiceEvent& event)
{
    handleFailedPurchase(idAsCamelCase(event["itemId"]), event["text"]);
}

void GoogleNativeStoreManager::onInventoryLoaded(rt::ServiceEvent& event)
{
    const rt::Json owned = rt::Json::parse(event["owned"]);
    // Purchases that are still owned go the same way as new ones. One that was never consumed, for
    // example because the game closed before the answer came, is thus handed in for checking
    // again.
    for (const rt::Json& purchase : owned.items()) report(purchase);
}

void GoogleNativeStoreManager::onInventoryFailed() { log("Load product details failed."); }

void GoogleNativeStoreManager::report(const rt::Json& purchase)
{
    const std::string& itemId = purchase["itemId"].asText();
    const std::string& token = purchase["token"].asText();
    // Noted before anything else, because onPurchaseResult has only the token and needs the item's
    // id to consume it.
    mOwned[token] = itemId;
    // The server has already answered for this token, so the purchase isn't handed in a second
    // time; only its consumption is still due.
    if (mAnswered.contains(token)) return consume(itemId);
    // The platform's own JSON serves as the receipt, and the details go beside it. The product id
    // is turned back into the game's spelling, while the item id kept for consuming stays as
    // billing gave it.
    handleCompletedPurchase(purchase["json"].asText(),
                            rt::Json::object({{"purchaseToken", token},
                                              {"sku", idAsCamelCase(itemId)},
                                              {"itemType", purchase["itemType"]},
                                              {"payload", purchase["payload"]},
                                              {"orderId", purchase["orderId"]},
                                              {"purchaseTime", purchase["purchaseTime"]},
                                              {"signature", purchase["signature"]}}),
                            false, "google");
}

// Any answer ends the wait, whatever its result. If the item is known it is consumed at once; if
// not, the token is remembered and report consumes the item when it turns up.
void GoogleNativeStoreManager::onPurchaseResult(PurchaseResultEvent& event)
{
    const std::string& token = event.receipt().transaction_id();
    mAnswered.insert(token);
    if (const auto owned = mOwned.find(token); owned != mOwned.end()) consume(owned->second);
}

void GoogleNativeStoreManager::consume(const std::string& itemId) { mBilling.call("consume", {{"itemId", itemId}}); }

void GoogleNativeStoreManager::onConsumeSucceeded(rt::ServiceEvent& event)
{
    log("Did consume item:" + event["itemId"]);
    // Reading the inventory again leads back to onInventoryLoaded, so whatever is still owned
    // passes through report once more.
    mBilling.call("loadInventory");
}

void GoogleNativeStoreManager::onConsumeFailed(rt::ServiceEvent& event)
{
    // Nothing is retried here. The token stays in mAnswered, so the next inventory that lists the
    // purchase has it consumed again.
    log("Consume failed:" + event["errorId"] + "/" + event["text"]);
}

bool GoogleNativeStoreManager::assertInitialized() const
{
    if (!isInitialized) log("Android Billing SDK was not initialized successfully before purchase attempt.");
    return isInitialized;
}

// Looks the id up in lower case, so the spelling it comes in doesn't matter. An id that
// loadProductDetails hasn't recorded is returned unchanged.
std::string GoogleNativeStoreManager::idAsCamelCase(const std::string& id) const
{
    const auto known = caseMap.find(rt::lowerCase(id));
    return known == caseMap.end() ? id : known->second;
}

} // namespace game
