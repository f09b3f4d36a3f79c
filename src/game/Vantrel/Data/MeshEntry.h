#pragma once

#include "game/Vantrel/Data/SkinToneParams.h"

#include <string>
#include <vector>

namespace game {

// A piece of a worn item: what it shows on one joint of the skeleton.
struct MeshEntry {
    std::string meshName;      // also its atlas; empty for an item without name
    std::string meshXmlName;   // under which its kind is registered; names the joint
    std::string compositeItem; // the mesh drawn over it; empty: none
    std::string itemName;      // worn, even where another item takes its place
    std::vector<SkinToneParams> mainColors{};
    std::vector<SkinToneParams> compositeColors{};
};

} // namespace game
