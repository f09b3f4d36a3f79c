#pragma once

#include <pugixml.hpp>

#include <string>

namespace game {

// How a quest changes one object of a room while it lasts.
class ContextualState {
public:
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
};

} // namespace game
