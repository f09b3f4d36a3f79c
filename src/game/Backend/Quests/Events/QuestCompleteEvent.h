#pragma once

#include "game/Backend/BaseEvent.h"
#include "game/Backend/Quests/Events/QuestsEvents.h"

namespace game {

class IQuest;

// A quest is complete. The quests manager raises it first; the global one follows once the
// quest has been handled, and its rewards are in the inventory by then.
class QuestCompleteEvent : public BaseEvent {
public:
    static constexpr const char* QUEST_QUEST_COMPLETE = QuestsEvents::QUEST_QUEST_COMPLETE;

    explicit QuestCompleteEvent(IQuest& quest) : BaseEvent(QUEST_QUEST_COMPLETE, ""), mQuest(&quest) {}
    IQuest& quest() const { return *mQuest; }

private:
    IQuest* mQuest;
};

} // namespace game
