#pragma once

#include "game/Renderer/TileBasedRoomDisplay/DynamicPlacementObject.h"

#include <memory>
#include <optional>

namespace game {

// What a path in a tutorial script has led to. All is empty for things that can only be there or not.
struct UniversalCommandObject {
    std::shared_ptr<rt::DisplayObjectContainer> mc;
    std::shared_ptr<DynamicPlacementObject> roomObject;
    std::optional<rt::Point> walkToPosition; // in the room's world
};

} // namespace game
