#pragma once

#include "game/astar/AstarPath.h"
#include "runtime/display/Geometry.h"

#include <memory>
#include <optional>
#include <string>

namespace game {

class CharacterView;
class DynamicPlacementObject;

// A character that can walk: what is moved, what shows it, and where it is going.
struct PlayerDisplayData {
    DynamicPlacementObject* movableObject = nullptr; // null once it has left the room
    std::shared_ptr<CharacterView> display;
    std::optional<astar::AstarPath> path; // none while it stands
    std::string state;                    // of an NPC; only "" and "FREE_WALKING" walk
    rt::Point target{-1, -1};             // in the room's world
    rt::Point direction;                  // of the step under way; length 1

    const std::string& id() const; // of its view
    double positionX() const;
    double positionY() const;
    void setPosition(rt::Point place);
};

} // namespace game
