#pragma once

#include "game/Backend/BaseEvent.h"
#include "game/Backend/Rooms/Data/InteractiveObjectData.h"

// The room view has an event of the same name.
namespace game::rooms {

// How far the player is with an object of the room.
class InteractiveObjectEvent : public BaseEvent {
public:
    InteractiveObjectEvent(std::string type, InteractiveObjectData object, std::string errorCode)
        : BaseEvent(std::move(type), std::move(errorCode)), mObject(std::move(object))
    {
    }
    const InteractiveObjectData& object() const { return mObject; }

private:
    InteractiveObjectData mObject;
};

} // namespace game::rooms
