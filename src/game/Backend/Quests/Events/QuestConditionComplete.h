/*
 * Tells listeners which condition was met, and through it which quest. It holds a plain pointer
 * and owns nothing, so the condition must live as long as the event is used.
 */
#pragma once

#include "game/Backend/Quests/Events/QuestsEvents.h"
#include "runtime/events/Event.h"

namespace game {

class IQuest;
class IQuestCondition;

// The player has met one of a quest's conditions.
class QuestConditionComplete : public rt::Event {
public:
    static constexpr const char* QUEST_CONDITION_COMPLETE = QuestsEvents::QUEST_CONDITION_COMPLETE;

    explicit QuestConditionComplete(IQuestCondition& condition)
        : Event(QUEST_CONDITION_COMPLETE), mCondition(&condition)
    {
    }
    IQuestCondition& condition() const { return *mCondition; }
    IQuest& quest() const;

private:
    IQuestCondition* mCondition;
};

} // namespace game
