/*
 * Unpacks a building's upgrade prices and mining options once, when it is made, so that later
 * lookups need no JSON.
 */
#include "game/Backend/Items/Data/ItemBuilding.h"

#include <algorithm>

namespace game {

ItemBuilding::ItemBuilding(std::string itemId, rt::Json data) : WorldItemData(std::move(itemId), std::move(data))
{
    for (const rt::Json& price : mData["upgrades"].items())
        mUpgrades.push_back(ItemCount::createItemCountVectorFromObject(price));
    for (const rt::Json& option : mData["miningOptions"].items()) mMiningOptions.emplace_back(option);
}

double ItemBuilding::harvestEnergyCost() const
{
    // Only a missing cost becomes 1; a cost of 0 in the content stays 0.
    return mData["harvestEnergyCost"].isNull() ? 1 : getDataNumber("harvestEnergyCost");
}

const MiningOption* ItemBuilding::getMiningById(std::string_view miningId) const
{
    const auto found = std::ranges::find(mMiningOptions, miningId, &MiningOption::miningId);
    // Points into mMiningOptions, so it must not outlive the building.
    return found == mMiningOptions.end() ? nullptr : &*found;
}

} // namespace game
