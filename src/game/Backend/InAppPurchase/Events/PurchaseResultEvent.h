#pragma once

#include "game/Backend/InAppPurchase/Data/PurchaseReceipt.h"
#include "runtime/events/Event.h"

namespace game {

class MobileProductData;

// The game server has judged a purchase.
class PurchaseResultEvent : public rt::Event {
public:
    static constexpr const char* ON_PURCHASE_RESULT = "ON_PURCHASE_RESULT";

    explicit PurchaseResultEvent(PurchaseReceipt receipt) : Event(ON_PURCHASE_RESULT), mReceipt(std::move(receipt)) {}
    const PurchaseReceipt& receipt() const { return mReceipt; }
    const MobileProductData* productData() const; // null for an unknown product

private:
    PurchaseReceipt mReceipt;
};

} // namespace game
