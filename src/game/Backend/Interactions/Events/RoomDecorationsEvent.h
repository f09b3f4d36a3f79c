#pragma once

#include "game/Backend/Interactions/Events/InteractionsEvents.h"
#include "game/Backend/Interactions/PHP/roomDecorationsMessage.h"
#include "runtime/events/Event.h"

namespace game {

// The decorations of a safehouse, as the server has sent them.
class RoomDecorationsEvent : public rt::Event {
public:
    explicit RoomDecorationsEvent(roomDecorationsMessage message)
        : Event(InteractionsEvents::ROOM_DECORATIONS_EVENT), evt(std::move(message))
    {
    }
    roomDecorationsMessage evt;
};

} // namespace game
