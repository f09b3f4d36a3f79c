#pragma once

#include "game/utils/BaseJsonContainer.h"

namespace game {

// The game server's verdict on a purchase. Apple's comes with the store's receipt in it, and
// only then are the fields from bid() on filled.
class PurchaseReceipt : public BaseJsonContainer {
public:
    explicit PurchaseReceipt(rt::Json data) : BaseJsonContainer(std::move(data)), mReceipt(mData["receipt"]) {}

    int status() const { return getDataInt("status"); } // 0: valid
    const std::string& product_id() const { return isApple() ? text("product_id") : getDataString("sku"); }
    const std::string& transaction_id() const
    {
        return isApple() ? text("transaction_id") : getDataString("purchaseToken");
    }

    const std::string& bid() const { return text("transaction_id"); }
    const std::string& bvrs() const { return text("bvrs"); }
    const std::string& item_id() const { return text("item_id"); }
    const std::string& original_purchase_date() const { return text("original_purchase_date"); }
    const std::string& original_purchase_date_ms() const { return text("original_purchase_date_ms"); }
    const std::string& original_purchase_date_pst() const { return text("original_purchase_date_pst"); }
    const std::string& original_transaction_id() const { return text("original_transaction_id"); }
    const std::string& purchase_date() const { return text("purchase_date"); }
    const std::string& purchase_date_ms() const { return text("purchase_date_ms"); }
    const std::string& purchase_date_pst() const { return text("purchase_date_pst"); }
    double quantity() const { return mReceipt.getDataNumber("quantity"); }

private:
    bool isApple() const { return !getDataObject("receipt").isNull(); }
    const std::string& text(std::string_view key) const { return mReceipt.getDataString(key); }

    BaseJsonContainer mReceipt;
};

} // namespace game
