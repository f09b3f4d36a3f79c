#pragma once

#include "runtime/events/Event.h"

namespace game {

class IRoomData;

// Asks the room view to enter a public room.
class RequestEnterRoomEvent : public rt::Event {
public:
    static constexpr const char* REQUEST_ENTER_ROOM = "REQUEST_ENTER_ROOM";

    // Without a user name, for the player who is logged in.
    explicit RequestEnterRoomEvent(std::string type, IRoomData* room, std::string userName = "");
    IRoomData* room() const { return mRoom; }
    const std::string& username() const { return mUserName; }

private:
    IRoomData* mRoom;
    std::string mUserName;
};

} // namespace game
