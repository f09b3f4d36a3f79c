#pragma once

#include "runtime/events/Event.h"

namespace game {

// A character in view makes a sound.
class CharacterSoundEvent : public rt::Event {
public:
    static constexpr const char* CHARACTER_SOUND_EVENT = "CHARACTER_SOUND_EVENT";
    explicit CharacterSoundEvent(std::string type) : Event(CHARACTER_SOUND_EVENT), soundType(std::move(type)) {}
    const std::string soundType;
};

} // namespace game
