#pragma once

#include "game/Backend/Rooms/Events/RoomEvents.h"
#include "runtime/events/Event.h"

namespace game {

// All that the server says about a room on entering it has been passed on.
class RoomDataLoadedEvent : public rt::Event {
public:
    RoomDataLoadedEvent(std::string username, std::string roomName)
        : Event(RoomEvents::ROOM_DATA_LOADED), mUsername(std::move(username)), mRoomName(std::move(roomName))
    {
    }
    const std::string& username() const { return mUsername; }
    const std::string& roomName() const { return mRoomName; }

private:
    std::string mUsername;
    std::string mRoomName;
};

} // namespace game
