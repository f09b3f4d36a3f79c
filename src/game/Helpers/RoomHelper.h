#pragma once

#include "content/Rooms.h"

#include <string>

namespace game {

// The room that the player entered last and the one before it, kept with the player's data so
// that the next start goes on there.
class RoomHelper {
public:
    static constexpr const char* DEFAULT_ROOM = content::FIRST_ROOM;
    static constexpr const char* HOME = content::HOME; // stands for a safehouse

    static void init(); // from here on rooms are noted down
    static std::string lastRoomVisited();
    static std::string roomBeforeLastRoom();
    static void saveLastRoom(const std::string& room);
};

} // namespace game
