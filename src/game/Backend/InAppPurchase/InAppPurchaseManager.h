#pragma once

#include "game/Backend/BaseManager.h"
#include "game/BackendInterfaces/IInAppPurchaseManager.h"

#include <map>

namespace game {

class PurchaseReceipt;
class processPurchaseMessage;

// The products that the platform's store sells for the game. Has the game server check each
// purchase, and credits nothing itself.
class InAppPurchaseManager : public BaseManager, public IInAppPurchaseManager {
public:
    static constexpr const char* ITUNES_STORE = "itunes";
    static constexpr const char* AMAZON_STORE = "amazon";

    InAppPurchaseManager();
    ~InAppPurchaseManager() override;

    // Reports the purchase, with each start again until the server has answered.
    void processPurchase(const std::string& receipt, const rt::Json& purchaseData, bool sandbox,
                         const std::string& store = ITUNES_STORE) override;
    void handle_processPurchase(const processPurchaseMessage& reply);

    std::vector<const MobileProductData*> productsList() const override;
    const MobileProductData* getProductData(const std::string& productId) const override;
    const MobileProductData* getProductDataByITunesPID(const std::string& platformId) const;

protected:
    void onInitManager() override;

private:
    void reportSuccess(const MobileProductData& product);
    void reportRefusal(const MobileProductData& product, const PurchaseReceipt& receipt);

    std::map<std::string, MobileProductData> mProducts;
};

} // namespace game
