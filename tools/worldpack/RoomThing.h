// What stands in rooms, and what quests make of it.
#pragma once

#include <pugixml.hpp>

#include <string>
#include <vector>

namespace worldpack {

// A thing as its room has it, or as a quest changes it: what the change leaves out stays.
struct RoomThing {
    pugi::xml_node original, change{};
    bool isWanted = false; // by an open quest, which shows it

    pugi::xml_attribute attribute(const char* name) const;
    pugi::xml_node child(const char* name) const;
    std::string drawing() const; // "cat_s"
    bool isSeen() const;
    bool hasSteps() const;
    bool isGift() const; // something for nothing, which can be had once
};

pugi::xml_node findThing(pugi::xml_node rooms, const std::string& room, const std::string& id);

// A <State> of a quest, or of one of its conditions.
struct QuestState {
    std::string room, thing;
    pugi::xml_node change;
    bool isLasting = false; // in force from the end on, not while the quest is open
    bool isOfGoal = false;
};
std::vector<QuestState> statesOf(pugi::xml_node quest); // or of a whole file

} // namespace worldpack
