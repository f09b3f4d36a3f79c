#pragma once

#include "runtime/events/EventDispatcher.h"

namespace game {

// The frame clock, in seconds. Everything that moves by real time reads it.
class TimeManager {
public:
    // Starts anew and follows this object's frame event.
    static void init(rt::EventDispatcher& frames);

    static double ellapsedTime(); // between the last two frames
    static double frameTime();    // since the first frame, pauses left out
    static void pause();
    static void resume();
};

} // namespace game
