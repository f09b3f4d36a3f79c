/*
 * Three-way comparisons that give -1, 0 or 1. sortBuildings() goes through its criteria and
 * returns at the first that decides; sortByPrice() compares the real-money prices found by
 * shownPrice().
 */
#include "game/Helpers/StoreHelper.h"

#include "game/Backend/Items/Data/RealMoneyStoreItem.h"
#include "game/Backend/Items/SpecialItemsTypes.h"

namespace game {
namespace {

int compare(double a, double b) { return a < b ? -1 : a > b ? 1 : 0; }

double shownPrice(const ItemData& product)
{
    // A product without this price counts as 0 and so comes before those with a positive one.
    const auto price = product.price().find(RealMoneyStoreItem::SHOWN_PRICE);
    return price == product.price().end() ? 0 : price->second.itemCount();
}

} // namespace

int StoreHelper::sortBuildings(const ItemData& a, const ItemData& b)
{
    if (const int byLevel = compare(a.level(), b.level())) return byLevel;
    // The first currency that either item is sold for decides: 500 in soft currency comes before 3
    // in hard, whatever the amounts. Items with none of the three prices tie.
    for (const char* currency :
         {SpecialItemsTypes::SOFT_CURRENCY, SpecialItemsTypes::HARD_CURRENCY, SpecialItemsTypes::CHARM_CURRENCY}) {
        const auto priceA = a.price().find(currency), priceB = b.price().find(currency);
        const bool hasA = priceA != a.price().end(), hasB = priceB != b.price().end();
        if (hasA && hasB) {
            const int byPrice = compare(priceA->second.itemCount(), priceB->second.itemCount());
            return byPrice != 0 ? byPrice : sortByName(a, b);
        }
        if (hasA != hasB) return hasA ? -1 : 1;
    }
    return 0;
}

int StoreHelper::sortByName(const ItemData& a, const ItemData& b)
{
    const int order = a.displayName().compare(b.displayName());
    return order < 0 ? -1 : order > 0 ? 1 : 0;
}

int StoreHelper::sortByPrice(const ItemData& a, const ItemData& b) { return compare(shownPrice(a), shownPrice(b)); }

} // namespace game
