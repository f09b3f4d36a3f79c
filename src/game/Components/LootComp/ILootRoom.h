#pragma once

#include "runtime/display/DisplayObjectContainer.h"

#include <optional>
#include <string>

namespace game {

// What dropping loot needs of the room on the screen.
class ILootRoom {
public:
    virtual ~ILootRoom() = default;
    virtual std::string currentRoomName() const = 0;
    // The layer over the room that the pieces are put on.
    virtual std::shared_ptr<rt::Sprite> venueOverlayLayer() const = 0;
    // Where an object or character of the room stands, on that layer; nothing when it isn't there.
    virtual std::optional<rt::Point> placeOnOverlay(const std::string& objectId) const = 0;
    // Empty before the player's own character is there.
    virtual std::string localPlayerId() const = 0;
};

} // namespace game
