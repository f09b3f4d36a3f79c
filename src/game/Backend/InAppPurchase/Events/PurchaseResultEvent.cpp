#include "game/Backend/InAppPurchase/Events/PurchaseResultEvent.h"

#include "game/Backend/Core.h"
#include "game/Backend/InAppPurchase/InAppPurchaseManager.h"

namespace game {

const MobileProductData* PurchaseResultEvent::productData() const
{
    return Core::inAppPurchase()->getProductDataByITunesPID(mReceipt.product_id());
}

} // namespace game
