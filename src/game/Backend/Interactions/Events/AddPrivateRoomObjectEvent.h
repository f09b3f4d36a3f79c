#pragma once

#include "game/Backend/Interactions/Events/InteractionsEvents.h"
#include "runtime/events/Event.h"

namespace game {

// A bought building has been put into the safehouse.
class AddPrivateRoomObjectEvent : public rt::Event {
public:
    explicit AddPrivateRoomObjectEvent(std::string objectType)
        : Event(InteractionsEvents::ADD_PRIVATE_ROOM_OBJECT), mObjectType(std::move(objectType))
    {
    }
    const std::string& objectType() const { return mObjectType; }

private:
    std::string mObjectType;
};

} // namespace game
