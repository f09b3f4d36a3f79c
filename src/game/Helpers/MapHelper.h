#pragma once

#include <string>

namespace game {

// Whether a room of the map is still closed to the player. An unknown room always is.
class MapHelper {
public:
    static bool isDistrictLevelLocked(const std::string& roomName);
    static bool isDistrictQuestLocked(const std::string& roomName);
    static bool isDistrictLocked(const std::string& roomName)
    {
        return isDistrictLevelLocked(roomName) || isDistrictQuestLocked(roomName);
    }
    // Leads into the room, or to the map, which tells why it is closed.
    static void travelTo(const std::string& roomName);
};

} // namespace game
