#pragma once

#include "game/Backend/Items/Data/MiningOption.h"
#include "game/Backend/Items/Data/WorldItemData.h"

namespace game {

// A building of the safehouse.
class ItemBuilding : public WorldItemData {
public:
    // Subtypes; any other produces by itself.
    static constexpr const char* TYPE_CRAFTING = "Crafting";
    static constexpr const char* TYPE_MUSIC = "Music";

    ItemBuilding(std::string itemId, rt::Json data);

    // What each level costs; the first finishes the construction.
    const std::vector<std::vector<ItemCount>>& upgrades() const { return mUpgrades; }
    double harvestEnergyCost() const;
    const std::vector<MiningOption>& miningOptions() const { return mMiningOptions; }
    const MiningOption* getMiningById(std::string_view miningId) const; // null when there is none
    const std::string& quest() const { return getDataString("quest"); } // locks it in the store
    // What it goes over to, ready to be harvested, with each new level.
    const std::string& miningIdWhenPlaced() const { return getDataString("miningIdWhenPlaced"); }

private:
    std::vector<std::vector<ItemCount>> mUpgrades;
    std::vector<MiningOption> mMiningOptions;
};

} // namespace game
