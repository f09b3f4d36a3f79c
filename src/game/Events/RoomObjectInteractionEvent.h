#pragma once

#include "runtime/display/Geometry.h"
#include "runtime/events/Event.h"

namespace game {

class BaseRoomObject;

// The player has tapped an object of the room to do something there.
class RoomObjectInteractionEvent : public rt::Event {
public:
    static constexpr const char* TYPE = "MAKE_INTERACTION_EVENT";

    // `position`: where the character stands for it, in tiles and parts of tiles.
    RoomObjectInteractionEvent(rt::Point position, BaseRoomObject* object)
        : Event(TYPE), mPosition(position), mObject(object)
    {
    }
    rt::Point interactionPosition() const { return mPosition; }
    BaseRoomObject* interactionObject() const { return mObject; }

private:
    rt::Point mPosition;
    BaseRoomObject* mObject;
};

} // namespace game
