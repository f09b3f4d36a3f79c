#pragma once

#include <string>

namespace game {

class JoinRoomRequest;

// Tells the outside services that the player has come into a room or leaves it. `otherRoom`:
// where he comes from, or goes.
void reportRoomEntered(const JoinRoomRequest& room, const std::string& otherRoom);
void reportRoomLeft(const JoinRoomRequest& room, const std::string& otherRoom);

} // namespace game
