#pragma once

#include "runtime/events/Event.h"

namespace game {

// The player wants to buy a product for real money.
class PurchaseRequestEvent : public rt::Event {
public:
    static constexpr const char* PURCHASE_REQUEST = "PURCHASE_REQUEST";

    // `iOS6Purchase`: on the platform's own product page.
    explicit PurchaseRequestEvent(std::string productId, int count = 1, bool iOS6Purchase = false)
        : Event(PURCHASE_REQUEST), mProductId(std::move(productId)), mCount(count), mIOS6Purchase(iOS6Purchase)
    {
    }
    const std::string& productId() const { return mProductId; }
    int count() const { return mCount; }
    bool iOS6Purchase() const { return mIOS6Purchase; }

private:
    std::string mProductId;
    int mCount;
    bool mIOS6Purchase;
};

} // namespace game
