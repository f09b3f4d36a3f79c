/*
 * Declares the store manager with one service for purchases and one for product pages; each has
 * its own set of event handlers.
 */
#pragma once

#include "game/AneWrapper/BaseNativeStoreManager.h"

namespace rt {
class Service;
class ServiceEvent;
} // namespace rt

namespace game {

// The billing of Apple devices, with the platform's own product pages for songs.
class StoreKitNativeStoreManager : public BaseNativeStoreManager {
public:
    // Does the whole setup, so there is no separate start to call.
    StoreKitNativeStoreManager();

protected:
    void loadProductDetails(const std::vector<std::string>& productIds) override;
    void startNativePurchase(const std::string& productId, int quantity) override;
    void showStoreProductView(const std::string& productId) override;

private:
    // Runs just when purchases are supported and enabled.
    void init();
    // Independent of init(): if product pages are missing, purchases still work.
    void initizlizeIOS6Support();
    void onProductDetails(rt::ServiceEvent& event);
    void onProductDetailsFailed();
    void onPurchased(rt::ServiceEvent& event);
    void onCancelled(rt::ServiceEvent& event);
    void onFailed(rt::ServiceEvent& event);
    void onStoreDismissed(rt::ServiceEvent& event);
    void onStoreFailed(rt::ServiceEvent& event);

    rt::Service& mStoreKit;
    // May be unsupported while mStoreKit works, so its support is checked separately.
    rt::Service& mKorvaneUtils;
};

} // namespace game
