/*
 * Carries the address of the background music to listeners; the event keeps its own string, so the
 * sender's may go once it is built.
 */
#pragma once

#include "runtime/events/Event.h"

namespace game {

// Other music plays in the background.
class InternalMusicChangedEvent : public rt::Event {
public:
    static constexpr const char* INTERNAL_MUSIC_CHANGED_EVENT = "INTERNAL_MUSIC_CHANGED_EVENT";

    explicit InternalMusicChangedEvent(std::string musicUrl)
        : Event(INTERNAL_MUSIC_CHANGED_EVENT), mMusicUrl(std::move(musicUrl))
    {
    }
    const std::string& musicUrl() const { return mMusicUrl; }

private:
    std::string mMusicUrl;
};

} // namespace game
