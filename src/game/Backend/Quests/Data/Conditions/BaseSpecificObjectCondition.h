#pragma once

#include "game/Backend/Quests/Data/Conditions/BaseCondition.h"
#include "game/Backend/Quests/Data/ContextualState.h"

#include <map>

namespace game {

// A condition about one object of the goal's room, which can change that object while it is open
// or once it is met.
class BaseSpecificObjectCondition : public BaseCondition {
public:
    explicit BaseSpecificObjectCondition(const ConditionSource& source, unsigned totalSteps = 1);

    const std::string& roomName() const;
    const std::string& objectId() const { return mObjectId; }
    void setObjectId(std::string id) { mObjectId = std::move(id); }    // the guide arrows choose one when it is empty
    std::string objectType() const { return attribute("objectType"); } // of the objects that they choose from

    // The phase that the condition is in; empty while the quest is new.
    std::string contextualStateName() const;
    std::string contextualStateHash() const; // the state's id in this phase; empty without phase
    bool doesContainContextualState() const { return !mStates.empty(); }
    const ContextualState* contextualState() const; // null when this phase changes nothing
    const std::map<std::string, ContextualState>& contextualStates() const { return mStates; } // by phase

    // What a narrator says at this step of the object (counted from 0); none when there is nothing.
    pugi::xml_node getConditionStepDialog(int currentStep) const;

private:
    void readState(pugi::xml_node state);

    std::string mObjectId;
    std::map<std::string, ContextualState> mStates;
};

} // namespace game
