#pragma once

#include "runtime/events/Event.h"

namespace game {

class IRoomData;

// A global event about the room that the player enters or leaves.
class RoomEvent : public rt::Event {
public:
    static constexpr const char* ROOM_BACKGROUND_LOADED = "ROOM_BACKGROUND_LOADED";
    static constexpr const char* ROOM_LOADED = "ROOM_LOADED"; // with all that the player must see at once
    static constexpr const char* LEAVE_ROOM = "LEAVE_ROOM";

    RoomEvent(std::string type, IRoomData* roomData) : Event(std::move(type)), mRoomData(roomData) {}
    IRoomData* roomData() const { return mRoomData; }

private:
    IRoomData* mRoomData;
};

} // namespace game
