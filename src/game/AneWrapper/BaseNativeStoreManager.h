#pragma once

#include "runtime/events/Owner.h"

#include <string>
#include <vector>

namespace rt {
class Json;
}

namespace game {

class PurchaseRequestEvent;

// Sells what the interface asks for over the platform's billing, and has the game server check
// each purchase. What the player gets for it is the server's to give.
class BaseNativeStoreManager : public rt::Owner {
public:
    BaseNativeStoreManager();

protected:
    virtual void loadProductDetails(const std::vector<std::string>& productIds) = 0;
    virtual void startNativePurchase(const std::string& productId, int quantity) = 0;
    // The platform's own page of something that it sells itself.
    virtual void showStoreProductView(const std::string& productId) = 0;

    static void log(const std::string& message); // for developers
    static std::vector<std::string> getProductIDs();
    static void handleFailedPurchase(const std::string& productId, const std::string& errorMessage);
    static void handleCanceledPurchase(const std::string& productId);
    static void handleCompletedPurchase(const std::string& receipt, const rt::Json& purchaseData, bool isSandbox,
                                        const std::string& store);

private:
    void onPurchaseRequested(PurchaseRequestEvent& request);
};

} // namespace game
