#pragma once

#include "runtime/events/Event.h"

namespace game {

// The player wants to see his achievements.
class GameCenterOpenEvent : public rt::Event {
public:
    static constexpr const char* ON_GAMECENTER_OPEN_ACHIEVENTS = "ON_GAMECENTER_OPEN_ACHIEVENTS";

    GameCenterOpenEvent() : Event(ON_GAMECENTER_OPEN_ACHIEVENTS) {}
};

} // namespace game
