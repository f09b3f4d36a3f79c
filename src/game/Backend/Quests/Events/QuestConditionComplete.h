#pragma once

#include "game/Backend/BaseEvent.h"

namespace game {

class IQuest;

// The player has met one of a quest's conditions.
class QuestConditionComplete : public BaseEvent {
public:
    static constexpr const char* QUEST_CONDITION_COMPLETE = "QUEST_CONDITION_COMPLETE";

    explicit QuestConditionComplete(IQuest& quest) : BaseEvent(QUEST_CONDITION_COMPLETE, ""), mQuest(&quest) {}
    IQuest& quest() const { return *mQuest; }

private:
    IQuest* mQuest;
};

} // namespace game
