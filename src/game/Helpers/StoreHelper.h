#pragma once

namespace game {

class ItemData;

// The order of goods in the store: negative when `a` comes first, 0 when neither does.
class StoreHelper {
public:
    // By level, then by what they are paid with, price and name.
    static int sortBuildings(const ItemData& a, const ItemData& b);
    static int sortByName(const ItemData& a, const ItemData& b);
    static int sortByPrice(const ItemData& a, const ItemData& b); // products for real money
};

} // namespace game
