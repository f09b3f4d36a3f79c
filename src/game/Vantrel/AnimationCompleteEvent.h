#pragma once

#include "runtime/events/Event.h"

namespace game {

// A character has played its animation to the end and starts it again, unless told to stay.
class AnimationCompleteEvent : public rt::Event {
public:
    AnimationCompleteEvent(std::string type, std::string animation)
        : Event(std::move(type)), animationName(std::move(animation))
    {
    }
    const std::string animationName; // the full one

    void setAnimationToLastFrame() { mLastFrame = true; }
    bool shouldSetLastFrameAsActive() const { return mLastFrame; }

private:
    bool mLastFrame = false;
};

} // namespace game
