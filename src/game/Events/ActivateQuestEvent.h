#pragma once

#include "runtime/events/Event.h"

namespace game {

class IQuest;

// A quest is no longer new.
class ActivateQuestEvent : public rt::Event {
public:
    static constexpr const char* ACTIVATE_QUEST = "ACTIVATE_QUEST";

    explicit ActivateQuestEvent(IQuest* quest) : Event(ACTIVATE_QUEST), mQuest(quest) {}
    IQuest* quest() const { return mQuest; }

private:
    IQuest* mQuest;
};

} // namespace game
