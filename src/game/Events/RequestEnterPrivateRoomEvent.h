#pragma once

#include "content/Rooms.h"
#include "runtime/events/Event.h"

namespace game {

// Asks the room view to enter a player's own room.
class RequestEnterPrivateRoomEvent : public rt::Event {
public:
    static constexpr const char* REQUEST_ENTER_PRIVATE_ROOM = "REQUEST_ENTER_PRIVATE_ROOM";

    explicit RequestEnterPrivateRoomEvent(std::string roomOwner)
        : Event(REQUEST_ENTER_PRIVATE_ROOM), mRoomOwner(std::move(roomOwner))
    {
    }
    std::string roomName() const { return std::string(content::SAFEHOUSE) + "_" + mRoomOwner; }
    const std::string& username() const { return mRoomOwner; }

private:
    std::string mRoomOwner;
};

} // namespace game
