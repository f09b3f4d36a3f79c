#pragma once

#include "game/Backend/InAppPurchase/Data/PurchaseReceipt.h"
#include "game/Backend/PHPBaseReply.h"

namespace game {

// The verdict on a purchase.
class processPurchaseMessage : public PHPBaseReply {
public:
    using PHPBaseReply::PHPBaseReply;
    PurchaseReceipt receipt() const { return PurchaseReceipt(dataObject()); }
};

} // namespace game
