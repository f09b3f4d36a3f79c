#pragma once

#include "Content.h"
#include "RoomThing.h"

namespace worldpack {

// What a player can come by, given the quests that he has completed. Levels aren't reckoned with:
// everybody rises by playing.
class Reach {
public:
    explicit Reach(const Content& content);

    // Adds what can be had by what is there already. False when that is nothing new.
    bool grow();
    void complete(pugi::xml_node quest);

    bool isComplete(const std::string& quest) const { return mQuests.contains(quest); }
    bool has(const std::string& item) const { return mItems.contains(item); }
    bool isOnMap(const std::string& room) const; // or has a way of its own
    bool canEnter(const std::string& room) const;
    bool use(const std::string& room, const RoomThing& thing); // works on it; false when nobody can
    bool canFinish(const std::string& building) const;
    bool canProduce(const std::string& building, const rt::Json& option) const;
    bool canUncover(const std::string& cell) const;

private:
    void add(const std::string& item);
    void addCounts(const rt::Json& list);
    void addLoot(pugi::xml_node table);
    bool hasAll(const rt::Json& list) const;
    bool canBuy(const rt::Json& item) const;
    void growCatalogue();
    void growRooms();
    void useWhatTheTutorialShows();

    const Content& mContent;
    std::set<std::string> mItems;
    std::set<std::string> mQuests;
    std::vector<QuestState> mChanges; // that quests have made for good
    bool mHasGrown = false;
};

} // namespace worldpack
