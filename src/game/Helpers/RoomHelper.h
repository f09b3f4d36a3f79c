#pragma once

#include <string>

namespace game {

// Stand-in.
class RoomHelper {
public:
    static void init() {}
    static std::string lastRoomVisited() { return "Vesk_Bakery"; }
    static std::string roomBeforeLastRoom() { return "Vesk_Bakery"; }
};

} // namespace game
