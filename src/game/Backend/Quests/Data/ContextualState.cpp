/*
 * Builds the ids that name a state to the server, such as "q7;onActive" for a quest and
 * "q7;0;2;onFinished" for condition 2 of its goal 0. The phase has to stay last, because
 * isFinished() looks at the end of the id.
 */
#include "game/Backend/Quests/Data/ContextualState.h"

#include "game/Backend/Quests/Data/Conditions/BaseSpecificObjectCondition.h"
#include "game/BackendInterfaces/IQuest.h"
#include "game/BackendInterfaces/IQuestGoal.h"

namespace game {

std::string ContextualState::buildIdFromQuest(const IQuest& quest, const std::string& phase)
{
    return quest.questId() + ";" + phase;
}

std::string ContextualState::buildIdFromCondition(const BaseSpecificObjectCondition& condition,
                                                  const std::string& phase)
{
    const IQuestGoal& goal = *condition.goal();
    return goal.quest()->questId() + ";" + std::to_string(goal.goalId()) + ";" +
           std::to_string(condition.conditionId()) + ";" + phase;
}

} // namespace game
