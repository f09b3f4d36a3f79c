// The rooms that the code itself knows. All others stand in the world's files alone.
#pragma once

#include <string>

namespace content {

inline constexpr const char* TUTORIAL_ROOM = "TutorialMarrowby";
inline constexpr const char* SAFEHOUSE = "Private";      // each player's own
inline constexpr const char* HOME = "Home";              // the same, in quests' goals and among the rooms last visited
inline constexpr const char* FIRST_ROOM = "Vesk_Bakery"; // for who has been nowhere yet
inline constexpr const char* COUTURE_ROOM = "Slnt_TrainStation"; // with its quest couture gets cheap

// Rooms are named "District_Room".
inline std::string districtOf(const std::string& room) { return room.substr(0, room.find('_')); }

} // namespace content
