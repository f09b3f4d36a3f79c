#pragma once

#include <functional>
#include <memory>
#include <string>

namespace game {

class ItemBuilding;
class PrivateRoomObject;

// A recipe that a quest asks for, and the workshop of the safehouse that can make it.
struct CraftingWindowItemData {
    std::weak_ptr<PrivateRoomObject> craftingBuilding;
    const ItemBuilding* craftingBuildingData = nullptr;
    std::function<void(const std::string& miningId)> craftingBuildingCB; // begins a production
    std::string craftingId;                                              // the recipe's miningId
    std::string craftingBuildingType;                                    // the building's item

    const std::string& itemId() const { return craftingId; }
};

} // namespace game
