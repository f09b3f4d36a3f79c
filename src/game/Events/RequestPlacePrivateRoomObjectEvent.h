#pragma once

#include "runtime/events/Event.h"

namespace game {

// The player wants to put a building into the safehouse.
class RequestPlacePrivateRoomObjectEvent : public rt::Event {
public:
    static constexpr const char* TYPE = "REQUEST_PLACE_PRIVATE_ROOM_OBJECT_EVENT";

    RequestPlacePrivateRoomObjectEvent(std::string itemId_, bool isFromPrivateRoomStorage_)
        : Event(TYPE), itemId(std::move(itemId_)), isFromPrivateRoomStorage(isFromPrivateRoomStorage_)
    {
    }
    const std::string itemId;
    const bool isFromPrivateRoomStorage; // else it is bought when it is put down
};

} // namespace game
