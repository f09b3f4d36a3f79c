#pragma once

#include "game/Backend/BaseEvent.h"
#include "game/Backend/Rooms/Data/PrivateRoomObjectData.h"
#include "game/Backend/Rooms/Events/RoomEvents.h"

namespace game {

// A building of the safehouse, as the server knows it.
class PrivateRoomObjectEvent : public BaseEvent {
public:
    PrivateRoomObjectEvent(PrivateRoomObjectData object, std::string errorCode, bool lastInQueue,
                           std::string type = RoomEvents::NEW_PRIVATE_ROOM_OBJECT)
        : BaseEvent(std::move(type), std::move(errorCode)), mObject(std::move(object)), mLastInQueue(lastInQueue)
    {
    }
    const PrivateRoomObjectData& object() const { return mObject; }
    bool isLastInQueue() const { return mLastInQueue; } // of those that the reply has brought

private:
    PrivateRoomObjectData mObject;
    bool mLastInQueue;
};

} // namespace game
