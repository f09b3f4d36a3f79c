#pragma once

#include "game/Backend/BaseEvent.h"
#include "game/Backend/Quests/Events/QuestsEvents.h"

namespace game {

class IQuest;

// A daily quest can't be completed any more: its time is over, or later quests have replaced it.
class QuestExpiredEvent : public BaseEvent {
public:
    QuestExpiredEvent(IQuest& quest, bool timeEnded)
        : BaseEvent(QuestsEvents::QUEST_EXIPRED, ""), mQuest(&quest), mTimeEnded(timeEnded)
    {
    }
    IQuest& quest() const { return *mQuest; }
    bool timeEnded() const { return mTimeEnded; }

private:
    IQuest* mQuest;
    bool mTimeEnded;
};

} // namespace game
