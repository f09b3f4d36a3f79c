/*
 * Reaches the quest from the condition through its goal, so neither link may be null.
 */
#include "game/Backend/Quests/Events/QuestConditionComplete.h"

#include "game/BackendInterfaces/IQuestCondition.h"
#include "game/BackendInterfaces/IQuestGoal.h"

namespace game {

IQuest& QuestConditionComplete::quest() const { return *mCondition->goal()->quest(); }

} // namespace game
