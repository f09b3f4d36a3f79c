#pragma once

#include "Content.h"
#include "RoomThing.h"

namespace worldpack {

struct Quest {
    std::string id, file;
    pugi::xml_node element;
    std::vector<std::string> depends;
};

// The quests, and what lies behind a player who has come to one.
class Story {
public:
    explicit Story(const Content& content);

    // Those of the story and the daily ones, in the order of their files.
    const std::vector<Quest>& quests() const { return mQuests; }
    // All that are complete when this one opens.
    const std::set<std::string>& before(const std::string& quest) const;
    // The thing as a player may find it while the quest is open, unless the quest itself changes it.
    RoomThing thingBefore(const Quest& quest, const std::string& room, const std::string& id) const;
    // What the condition is about, as the quest wants it.
    RoomThing thingFor(const Quest& quest, pugi::xml_node condition) const;

private:
    const Content& mContent;
    std::vector<Quest> mQuests;
    std::map<std::string, std::set<std::string>> mBefore;
};

} // namespace worldpack
