#pragma once

#include <cmath>
#include <string>

namespace game {

// One line of what it costs to uncover a gloom cell.
struct ExpansionCost {
    std::string itemId;
    unsigned basePrice = 0;
    double costFactor = 0;

    // Each cell that the player has bought makes the next one dearer.
    double priceAfter(int cellsBought) const { return basePrice + std::floor(costFactor * basePrice * cellsBought); }
};

} // namespace game
