#pragma once

#include "game/Backend/BaseEvent.h"
#include "game/Backend/Rooms/Events/RoomEvents.h"
#include "runtime/data/Json.h"

namespace game {

// The server wants things to grow in the room: {"firstOrder", "orders": {object id: count}, "roomGrow"}.
class DepletableCreateOrderEvent : public BaseEvent {
public:
    DepletableCreateOrderEvent(rt::Json order, std::string errorCode)
        : BaseEvent(RoomEvents::NEW_CREATE_DEPLETABLE_ORDER, std::move(errorCode)), mOrder(std::move(order))
    {
    }
    const rt::Json& order() const { return mOrder; }

private:
    rt::Json mOrder;
};

} // namespace game
