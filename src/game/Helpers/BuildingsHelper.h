#pragma once

#include <vector>

namespace game {

class ItemBuilding;
class MiningOption;

class BuildingsHelper {
public:
    // What a building can make, the quickest first.
    static std::vector<const MiningOption*> getSortedMiningOptions(const ItemBuilding& building);
};

} // namespace game
