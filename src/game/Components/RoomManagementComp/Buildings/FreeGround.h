#pragma once

#include "runtime/display/Geometry.h"

namespace game {

class PrivateRoomObject;
class RoomDisplayManager;

// Whether the building could be put down on this tile.
bool canStand(const RoomDisplayManager& room, const PrivateRoomObject& building, rt::Point tile);

// Where a new building appears: on free ground as near to this tile as may be; if there is such ground, where it
// neither hides anything nor is hidden, and can be seen whole with its menu. This very tile when nothing is free.
rt::Point findFreeGround(const RoomDisplayManager& room, const PrivateRoomObject& building, rt::Point wanted);

} // namespace game
