#pragma once

#include "runtime/events/Event.h"

#include <memory>

namespace game {

class DynamicPlacementObject;

// An object has left the room for good.
class RoomObjectRemovedEvent : public rt::Event {
public:
    static constexpr const char* ON_ROOM_OBJECT_REMOVED = "ON_ROOM_OBJECT_REMOVED";

    explicit RoomObjectRemovedEvent(std::shared_ptr<DynamicPlacementObject> object_)
        : Event(ON_ROOM_OBJECT_REMOVED), object(std::move(object_))
    {
    }
    const std::shared_ptr<DynamicPlacementObject> object;
};

} // namespace game
