#pragma once

#include "runtime/events/Event.h"

namespace game {

// Something has happened to an object of the room.
class InteractiveObjectEvent : public rt::Event {
public:
    static constexpr const char* END_INTERACTION = "END_INTERACTION";

    InteractiveObjectEvent(std::string type, std::string objectId_)
        : Event(std::move(type)), objectId(std::move(objectId_))
    {
    }
    const std::string objectId;
};

} // namespace game
