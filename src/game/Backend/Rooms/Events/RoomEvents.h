#pragma once

namespace game {

// Events of the rooms manager.
struct RoomEvents {
    static constexpr const char* UPDATE_INTERACTIVE_OBJECT = "UPDATE_INTERACTIVE_OBJECT"; // nobody sends it
    static constexpr const char* NEW_INTERACTIVE_OBJECT = "NEW_INTERACTIVE_OBJECT";
    static constexpr const char* NEW_PRIVATE_ROOM_OBJECT = "NEW_PRIVATE_ROOM_OBJECT";
    static constexpr const char* UPDATE_PRIVATE_ROOM_OBJECT = "UPDATE_PRIVATE_ROOM_OBJECT";
    static constexpr const char* DELETE_PRIVATE_ROOM_OBJECT = "DELETE_PRIVATE_ROOM_OBJECT"; // nobody sends it
    // What is known of the buildings in the player's own safehouse.
    static constexpr const char* OWN_BUILDINGS_CHANGED = "OWN_BUILDINGS_CHANGED";
    static constexpr const char* NEW_CREATE_DEPLETABLE_ORDER = "NEW_CREATE_DEPLETABLE_ORDER";
    static constexpr const char* ROOM_OPEN_CELLS_NOTIFICATION = "ROOM_OPEN_CELLS_NOTIFICATION";
    static constexpr const char* ROOM_DATA_LOADED = "ROOM_DATA_LOADED"; // the last of a room's reply
};

} // namespace game
