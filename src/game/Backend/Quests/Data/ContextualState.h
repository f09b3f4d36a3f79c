#pragma once

#include <pugixml.hpp>

#include <string>

namespace game {

class BaseSpecificObjectCondition;
class IQuest;

// How a quest changes one object of a room while it lasts.
class ContextualState {
public:
    // The phases of a quest or condition that can have a state.
    static constexpr const char* ON_ACTIVE = "onActive";
    static constexpr const char* ON_FINISHED = "onFinished";

    ContextualState(std::string roomName_, std::string objectId_, pugi::xml_node stateModifier_, std::string id)
        : roomName(std::move(roomName_)),
          objectId(std::move(objectId_)),
          stateModifier(stateModifier_),
          stateModifierIdString(std::move(id))
    {
    }
    const std::string roomName;
    const std::string objectId;
    const pugi::xml_node stateModifier;      // what differs from the object's own definition
    const std::string stateModifierIdString; // names the state to the server; empty for one that the tutorial makes

    bool isFinished() const { return stateModifierIdString.ends_with(ON_FINISHED); }
    // Of two states of an object the first is in force, but what is to be done goes before what was left finished.
    static const ContextualState* inForce(const ContextualState* first, const ContextualState* second)
    {
        return !first || (second && first->isFinished() && !second->isFinished()) ? second : first;
    }

    static std::string buildIdFromQuest(const IQuest& quest, const std::string& phase);
    static std::string buildIdFromCondition(const BaseSpecificObjectCondition& condition, const std::string& phase);
};

} // namespace game
