/*
 * Takes in the receipt of a purchase and gives access to the known products, as a list or by id.
 */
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
    // A call that names no store counts as "itunes", so purchases from another store must pass its
    // name.
    virtual void processPurchase(const std::string& receipt, const rt::Json& purchaseData, bool sandbox,
                                 const std::string& store = "itunes") = 0;
    virtual std::vector<const MobileProductData*> productsList() const = 0;
    virtual const MobileProductData* getProductData(const std::string& productId) const = 0;
};

} // namespace game
