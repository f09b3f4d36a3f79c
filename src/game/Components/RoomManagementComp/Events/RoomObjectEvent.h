#pragma once

#include "runtime/events/Event.h"

#include <memory>

namespace game {

class BaseRoomObject;

// An object has joined the room.
class RoomObjectEvent : public rt::Event {
public:
    static constexpr const char* IO_OBJECT_ADDED_TO_ROOM = "IO_OBJECT_ADDED_TO_ROOM";

    explicit RoomObjectEvent(std::shared_ptr<BaseRoomObject> object_)
        : Event(IO_OBJECT_ADDED_TO_ROOM), object(std::move(object_))
    {
    }
    const std::shared_ptr<BaseRoomObject> object;
};

} // namespace game
