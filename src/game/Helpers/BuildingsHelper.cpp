/*
 * Lists a building's mining options by duration, as pointers to the options and not copies, so the
 * list must not outlive them.
 */
#include "game/Helpers/BuildingsHelper.h"

#include "game/Backend/Items/Data/ItemBuilding.h"

#include <algorithm>

namespace game {

std::vector<const MiningOption*> BuildingsHelper::getSortedMiningOptions(const ItemBuilding& building)
{
    std::vector<const MiningOption*> options;
    for (const MiningOption& option : building.miningOptions()) options.push_back(&option);
    // Stable, so options of equal duration keep the building's order.
    std::ranges::stable_sort(options, {}, [](const MiningOption* option) { return option->miningTime().seconds(); });
    return options;
}

} // namespace game
