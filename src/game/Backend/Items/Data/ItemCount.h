#pragma once

#include "runtime/data/Json.h"

#include <string>
#include <vector>

namespace game {

// An item id with an amount: a price, a reward, an ingredient.
class ItemCount {
public:
    explicit ItemCount(const rt::Json& data);
    static ItemCount createItemCount(std::string itemId, double count);
    // One for each entry of a list, or for each value of an object.
    static std::vector<ItemCount> createItemCountVectorFromObject(const rt::Json& data);

    const std::string& itemId() const { return mItemId; }
    double itemCount() const { return mItemCount; }
    double oldPrice() const { return mOldPrice; } // before a discount; 0: none

private:
    ItemCount() = default;

    std::string mItemId;
    double mItemCount = 0;
    double mOldPrice = 0;
};

} // namespace game
