#pragma once

#include "runtime/events/Event.h"

namespace game {

// The tutorial has run its last step.
class TutorialCompleteEvent : public rt::Event {
public:
    static constexpr const char* TYPE = "TUTORIAL_COMPLETE_EVENT";

    TutorialCompleteEvent() : Event(TYPE) {}
};

} // namespace game
