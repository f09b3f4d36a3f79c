/*
 * Ties a condition to one object and to the changes it makes to that object in each phase. The
 * constructor reads the State elements into mStates, keyed by phase; later contextualStateName
 * derives the present phase from the condition and its quest, and contextualState looks it up.
 */
#include "game/Backend/Quests/Data/Conditions/BaseSpecificObjectCondition.h"

#include "game/Backend/Configuration/ConfigurationManager.h"
#include "game/Backend/Core.h"
#include "game/BackendInterfaces/IQuest.h"
#include "game/BackendInterfaces/IQuestGoal.h"

#include <stdexcept>

namespace game {

BaseSpecificObjectCondition::BaseSpecificObjectCondition(const ConditionSource& source, unsigned totalSteps)
    : BaseCondition(source, totalSteps), mObjectId(attribute("objectId"))
{
    for (const pugi::xml_node states : source.element.children("States"))
        for (const pugi::xml_node state : states.children("State")) readState(state);
}

void BaseSpecificObjectCondition::readState(pugi::xml_node state)
{
    const std::string phase = state.attribute("when").value();
    // The node is a handle into the quest's document, so the attribute added below stays there. An
    // existing value is left alone.
    pugi::xml_node object = state.child("object");
    // What has to be worked on must be seen.
    if (phase == ContextualState::ON_ACTIVE && !object.attribute("alwaysVisible"))
        object.append_attribute("alwaysVisible") = "1";
    // Two states for one phase stop a debug run. Otherwise the later one wins, and the erase is
    // needed because emplace leaves an existing key untouched.
    if (mStates.contains(phase)) {
        if (Core::configuration()->isDebug())
            throw std::runtime_error("Contextual-Clash : " + mObjectId + " --> " + phase);
        mStates.erase(phase);
    }
    mStates.emplace(
        phase, ContextualState(roomName(), mObjectId, object, ContextualState::buildIdFromCondition(*this, phase)));
}

const std::string& BaseSpecificObjectCondition::roomName() const { return goal()->roomName(); }

// Completion is asked first, so a finished condition reports ON_FINISHED even if its quest still
// counts as new.
std::string BaseSpecificObjectCondition::contextualStateName() const
{
    const IQuest& quest = *goal()->quest();
    if (isComplete() || quest.isComplete()) return ContextualState::ON_FINISHED;
    return quest.isNew() ? "" : ContextualState::ON_ACTIVE;
}

std::string BaseSpecificObjectCondition::contextualStateHash() const
{
    const std::string phase = contextualStateName();
    return phase.empty() ? "" : ContextualState::buildIdFromCondition(*this, phase);
}

const ContextualState* BaseSpecificObjectCondition::contextualState() const
{
    const auto found = mStates.find(contextualStateName());
    return found == mStates.end() ? nullptr : &found->second;
}

// The elements count from 1: currentStep 0 finds step="1".
pugi::xml_node BaseSpecificObjectCondition::getConditionStepDialog(int currentStep) const
{
    return element().find_child_by_attribute("DialogBox", "step", std::to_string(currentStep + 1).c_str());
}

} // namespace game
