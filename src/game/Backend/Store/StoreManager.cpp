/*
 * Turns a purchase into its effects: analytics reports, the removal of the price from the
 * inventory, the granted item, a server command and a BuyItemEvent. requestBuyItem drives this and
 * charges what costOf works out; costOf is public and static, so a price shown beforehand can
 * follow the same rule. Neither of them checks the player's balance. grant is for inventory items
 * and turns energy refills into a change of the energy count.
 */
#include "game/Backend/Store/StoreManager.h"

#include "content/Rules.h"
#include "game/Backend/Core.h"
#include "game/Backend/FlurryMetrics/FlurryMetricsManager.h"
#include "game/Backend/Inventory/InventoryManager.h"
#include "game/Backend/Items/Data/ItemData.h"
#include "game/Backend/Items/ItemsManager.h"
#include "game/Backend/Items/SpecialItemsTypes.h"
#include "game/Backend/PHPLayer.h"
#include "game/Backend/Store/Events/BuyItemEvent.h"
#include "game/Backend/Store/PHP/StorePHP.h"
#include "game/Backend/SwrveMetrics/SwrveMetricsManager.h"
#include "game/Backend/UserSkills/UserSkillsManager.h"
#include "game/BackendInterfaces/IUserSkillData.h"

#include <algorithm>
#include <cmath>

namespace game {

std::vector<ItemCount> StoreManager::costOf(const ItemData& item, int count)
{
    const bool isLocked = Core::items()->isSolantheLocked(item.itemId());
    std::vector<ItemCount> costs;
    std::int64_t hardCurrency = 0;
    for (const auto& [currency, price] : item.price()) {
        // Multiplied before the cut to whole units: a price of 2.5 for three gives 7, where
        // cutting first would give 6.
        const auto cost = static_cast<std::int64_t>(price.itemCount() * count);
        if (!isLocked)
            costs.push_back(ItemCount::createItemCount(currency, cost));
        else
            hardCurrency += content::earlyCouturePrice(cost, currency == SpecialItemsTypes::HARD_CURRENCY);
    }
    // A locked item ends with a single cost, the sum of its converted prices, however many
    // currencies it had.
    if (isLocked) costs.push_back(ItemCount::createItemCount(SpecialItemsTypes::HARD_CURRENCY, hardCurrency));
    return costs;
}

void StoreManager::requestBuyItem(const std::string& itemId, double bought)
{
    const ItemData* item = Core::items()->getItemById(itemId);
    if (!item || item->price().empty()) return;
    // A fraction is dropped and a negative amount counts as 0: 2.9 becomes 2, and -1 becomes 0.
    const int count = std::max(0, static_cast<int>(bought));
    const bool isLocked = Core::items()->isSolantheLocked(itemId);
    // True when the charge in hard currency replaces a price that included soft currency.
    const bool isTurned = isLocked && item->price().contains(SpecialItemsTypes::SOFT_CURRENCY);
    if (!isLocked) Core::swrveMetrics()->reportPurchaseItem(itemId, count);
    for (const ItemCount& cost : costOf(*item, count)) {
        if (isTurned) Core::swrveMetrics()->reportClothingPurchaseAsHardCurrency(itemId, cost.itemCount());
        Core::flurryMetrics()->sendEvent(
            "BUY_ITEM",
            rt::Json::object(
                {{"itemId", itemId}, {"count", count}, {"costCurrency", cost.itemId()}, {"cost", cost.itemCount()}}));
        Core::inventory()->removeFromItem(cost.itemId(), cost.itemCount());
    }
    PHPLayer::beginTransaction();
    // Others are told to the server when they are put into their room.
    if (item->isInventoryItem()) {
        grant(itemId, count);
        PHPLayer::fetchUrl(StorePHP::buildBuyItemURL(itemId, count));
    }
    dispatchEvent(BuyItemEvent(itemId, count));
    PHPLayer::endTransaction();
}

void StoreManager::grant(const std::string& itemId, int count)
{
    if (!content::isRefill(itemId)) return Core::inventory()->addToItemCount(itemId, count);
    // With a most of 25 and energy at 10, a half refill adds 12 and gives 22; at 20 it would reach
    // 32 and is held at 25.
    const bool isFull = itemId == SpecialItemsTypes::ENERGY_FULL;
    const int most = Core::userSkills()->getSkillDataObject(SpecialItemsTypes::ENERGY)->skillValue();
    const int energy = static_cast<int>(Core::inventory()->getItemCount(SpecialItemsTypes::ENERGY));
    Core::inventory()->setItemCount(SpecialItemsTypes::ENERGY, std::min(most, energy + (isFull ? most : most / 2)));
}

} // namespace game
