#pragma once

#include "game/Backend/Quests/Events/QuestsEvents.h"
#include "runtime/events/Event.h"

namespace game {

class IQuest;

// The player can work on one more quest.
class NewQuestsAvailable : public rt::Event {
public:
    explicit NewQuestsAvailable(IQuest& quest) : Event(QuestsEvents::QUEST_NEW_QUESTS_AVAILABLE), mQuest(&quest) {}
    IQuest& quest() const { return *mQuest; }

private:
    IQuest* mQuest;
};

} // namespace game
