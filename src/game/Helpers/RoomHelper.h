#pragma once

#include "content/Rooms.h"

#include <string>

namespace game {

class RoomData;

// The room that the player entered last and the one before it, kept with the player's data so
// that the next start goes on there.
class RoomHelper {
public:
    static constexpr const char* DEFAULT_ROOM = content::FIRST_ROOM;

    static void init(); // from here on rooms are noted down
    static std::string lastRoomVisited();
    static std::string roomBeforeLastRoom();
    static void saveLastRoom(const std::string& room);
    // The default room in place of one that has been closed since, or taken out of the world.
    static RoomData* openRoom(const std::string& name);
};

} // namespace game
