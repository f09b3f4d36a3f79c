#pragma once

#include "game/Backend/BaseManager.h"
#include "game/BackendInterfaces/IInAppPurchaseManager.h"

namespace game {

// Stand-in.
class InAppPurchaseManager : public BaseManager, public IInAppPurchaseManager {
public:
    void processPurchase(const std::string& receipt, const rt::Json& productData, bool sandbox,
                         const std::string& store) override
    {
    }
    std::vector<MobileProductData*> productsList() const override { return {}; }
    MobileProductData* getProductData(const std::string& productId) const override { return {}; }
};

} // namespace game
