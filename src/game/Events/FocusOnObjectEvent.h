#pragma once

#include "runtime/events/Event.h"

namespace game {

// Asks the room view to show an object.
class FocusOnObjectEvent : public rt::Event {
public:
    static constexpr const char* FOCUS_ON_OBJECT = "FOCUS_ON_OBJECT";

    explicit FocusOnObjectEvent(std::string id) : Event(FOCUS_ON_OBJECT), objectId(std::move(id)) {}

    std::string objectId;
};

} // namespace game
