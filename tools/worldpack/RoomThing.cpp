/*
 * Answers questions about a thing in a room by laying a quest's change over the room's own node,
 * and collects such changes from quests. The tests for sight, steps and gifts go through
 * attribute() and child(), except where it matters which of the two nodes speaks. The nodes are
 * handles into loaded documents, which have to outlive the things and states made here.
 */
#include "RoomThing.h"

#include <algorithm>
#include <string_view>

namespace worldpack {

pugi::xml_attribute RoomThing::attribute(const char* name) const
{
    const pugi::xml_attribute changed = change.attribute(name);
    return changed ? changed : original.attribute(name);
}

pugi::xml_node RoomThing::child(const char* name) const
{
    // A changed child replaces the original whole, without merging: an empty <costs> in the change
    // makes the thing free.
    const pugi::xml_node changed = change.child(name);
    return changed ? changed : original.child(name);
}

std::string RoomThing::drawing() const
{
    return std::string(attribute("visualType").value()) + "_" + attribute("dir").value();
}

bool RoomThing::isSeen() const
{
    // An alwaysVisible in the change outweighs an open quest's wish. Where neither node has the
    // attribute, its value is "", which isn't "0", and the thing is seen.
    const bool isShown = isWanted && !change.attribute("alwaysVisible");
    return isShown || attribute("alwaysVisible").value() != std::string_view("0");
}

bool RoomThing::hasSteps() const
{
    // Health stands in for steps only while the change sets none: with health 20 and a change to
    // steps 0 nothing is left to do.
    const bool isCreature = !change.attribute("steps") && original.attribute("health").as_double() > 0;
    return isCreature || attribute("steps").as_int() > 0;
}

bool RoomThing::isGift() const
{
    const auto isKept = [](const pugi::xml_node& item) {
        return item.attribute("removePreconditionItems").value() == std::string_view("0");
    };
    const bool isFree = !child("costs").first_child() && std::ranges::all_of(child("preconditions").children(), isKept);
    const bool givesSomething = attribute("xp").as_int() > 0 || *attribute("lootTable").value() != 0;
    return isFree && givesSomething && attribute("resetTime").as_double() <= 0;
}

pugi::xml_node findThing(pugi::xml_node rooms, const std::string& room, const std::string& id)
{
    for (const pugi::xml_node group :
         rooms.find_child_by_attribute("room", "name", room.c_str()).children("interactiveObjects"))
        if (const pugi::xml_node thing = group.find_child_by_attribute("object", "id", id.c_str())) return thing;
    return {};
}

std::vector<QuestState> statesOf(pugi::xml_node quest)
{
    std::vector<QuestState> states;
    for (const pugi::xpath_node found : quest.select_nodes(".//State")) {
        // A state two levels below <Quest> names room and thing itself. Otherwise the owner is a
        // condition, which names the thing, and the node around it names the room.
        const pugi::xml_node state = found.node(), owner = state.parent().parent();
        const bool isOfQuest = owner.name() == std::string_view("Quest");
        states.push_back({(isOfQuest ? state : owner.parent()).attribute("roomName").value(),
                          (isOfQuest ? state : owner).attribute("objectId").value(), state.child("object"),
                          state.attribute("when").value() == std::string_view("onFinished"), !isOfQuest});
    }
    return states;
}

} // namespace worldpack
