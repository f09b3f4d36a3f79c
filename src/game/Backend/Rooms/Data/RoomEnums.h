#pragma once

namespace game {

// Types of rooms with rules of their own.
struct RoomEnums {
    static constexpr const char* ROOM_TYPE_ARENA = "arena";
    static constexpr const char* ROOM_TYPE_BOSS = "boss";
};

} // namespace game
