#pragma once

#include "game/BackendInterfaces/IBaseManager.h"

#include <string>
#include <vector>

namespace rt {
class Json;
}

namespace game {

class MobileProductData;

// Purchases that the platform store made.
class IInAppPurchaseManager : public virtual IBaseManager {
public:
    virtual void processPurchase(const std::string& receipt, const rt::Json& productData, bool sandbox,
                                 const std::string& store = "itunes") = 0;
    virtual std::vector<MobileProductData*> productsList() const = 0;
    virtual MobileProductData* getProductData(const std::string& productId) const = 0;
};

} // namespace game
