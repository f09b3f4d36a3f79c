#pragma once

#include "runtime/events/Event.h"

namespace game {

// The player wants to invite a neighbour.
class AddNeighborEvent : public rt::Event {
public:
    static constexpr const char* TYPE = "ADD_NEIGHBOR_EVENT";

    AddNeighborEvent() : Event(TYPE) {}
};

} // namespace game
