#pragma once

#include "game/Vantrel/Data/SkinToneParams.h"

#include <string>
#include <vector>

namespace game {

// Something that a character wears.
struct ItemEntry {
    std::string itemName;
    std::string itemType;
    std::vector<SkinToneParams> colors{}; // its tints
};

} // namespace game
