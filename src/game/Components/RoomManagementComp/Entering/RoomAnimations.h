#pragma once

namespace game {

class RoomData;

// Fetches what the player and the people of a room will play there, for devices that don't keep
// all animations.
void preloadAnimations(const RoomData& room);

} // namespace game
