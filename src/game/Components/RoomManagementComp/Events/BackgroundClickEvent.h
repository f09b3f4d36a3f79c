#pragma once

#include "runtime/events/Event.h"

namespace game {

// The player has tapped the room outside the gloom.
class BackgroundClickEvent : public rt::Event {
public:
    static constexpr const char* ON_BACKROUND_CLICK = "ON_BACKROUND_CLICK";

    // What was hit.
    static constexpr const char* CLICK_WALKABLE_TILE = "CLICK_WALKABLE_TILE"; // no object
    static constexpr const char* CLICK_PRIVATE_ROOM_OBJECT = "CLICK_PRIVATE_ROOM_OBJECT";
    static constexpr const char* CLICK_INTERACTIVE_OBJECT = "CLICK_INTERACTIVE_OBJECT";

    BackgroundClickEvent(std::string type, double stageX, double stageY)
        : Event(ON_BACKROUND_CLICK), clickType(std::move(type)), clickPointX(stageX), clickPointY(stageY)
    {
    }
    const std::string clickType;
    const double clickPointX, clickPointY; // on the stage
};

} // namespace game
