#pragma once

#include "runtime/events/Event.h"

namespace game {

// The player asks what comes after the last quest.
class NoMoreQuestsEvent : public rt::Event {
public:
    static constexpr const char* NO_MORE_QUESTS = "NO_MORE_QUESTS";
    static constexpr const char* NO_MORE_QUESTS_ON_BAR = "NO_MORE_QUESTS_ON_BAR"; // a plain event: the last is done

    NoMoreQuestsEvent() : Event(NO_MORE_QUESTS) {}
};

} // namespace game
