#pragma once

#include "game/AneWrapper/BaseNativeStoreManager.h"

#include <map>
#include <set>

namespace rt {
class Service;
class ServiceEvent;
} // namespace rt

namespace game {

class PurchaseResultEvent;

// The billing of Google devices. It knows products by lower-case ids only, and keeps each
// purchase until it is consumed: that waits for the game server's answer, so that none is lost.
class GoogleNativeStoreManager : public BaseNativeStoreManager {
public:
    explicit GoogleNativeStoreManager(const std::string& publicKey);

protected:
    void loadProductDetails(const std::vector<std::string>& productIds) override;
    void startNativePurchase(const std::string& productId, int quantity) override;
    void showStoreProductView(const std::string& productId) override;

private:
    void onServiceReady();
    void onServiceNotSupported();
    void onPurchaseSucceeded(rt::ServiceEvent& event);
    void onPurchaseFailed(rt::ServiceEvent& event);
    void onInventoryLoaded(rt::ServiceEvent& event);
    void onInventoryFailed();
    void onConsumeSucceeded(rt::ServiceEvent& event);
    void onConsumeFailed(rt::ServiceEvent& event);
    void onPurchaseResult(PurchaseResultEvent& event);

    void report(const rt::Json& purchase);
    void consume(const std::string& itemId);
    bool assertInitialized() const;
    std::string idAsCamelCase(const std::string& id) const; // as the game writes it

    rt::Service& mBilling;
    bool isInitialized = false;
    std::map<std::string, std::string> caseMap;             // lower-case ids to those of the game
    std::map<std::string, std::string, std::less<>> mOwned; // items by purchase token
    std::set<std::string, std::less<>> mAnswered;           // purchase tokens
};

} // namespace game
