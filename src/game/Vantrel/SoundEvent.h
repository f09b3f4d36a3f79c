#pragma once

#include "runtime/events/Event.h"

namespace game {

// A sound that belongs to a moment of an animation.
class SoundEvent : public rt::Event {
public:
    SoundEvent(std::string type, std::string sound) : Event(std::move(type)), soundName(std::move(sound)) {}
    const std::string soundName;
};

} // namespace game
