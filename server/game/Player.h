#pragma once

#include "game/Record.h"

#include <cstdint>

namespace server {

constexpr std::int64_t HIGHEST_COUNT = 4'294'967'295; // the game keeps 32 bits

struct ItemCount {
    std::string itemId;
    std::int64_t count = 0;
};
using Price = std::vector<ItemCount>;

constexpr const char* STORAGE = "Storage"; // the position of a building that is put away

// A building of the player's safehouse.
struct Building {
    std::string type;
    std::string position;
    int level = 0;
    std::string operation; // running, or waiting to be collected
    double operationEnds = 0;
    std::string previousOperation;

    bool stored() const { return position == STORAGE; }
    template <class F>
    void fields(F& field)
    {
        field("type", type), field("position", position), field("level", level), field("operation", operation);
        field("operationEnds", operationEnds), field("previousOperation", previousOperation);
    }
};

// What the player has done to a room's object, or the object itself when the game made it there.
struct ObjectState {
    int step = 0;
    std::string context; // quest state that the steps belong to
    double resets = 0;   // when the steps are forgotten; 0: never
    std::string type;    // of a depletable: its definition
    std::string spawner; // of a depletable: the object that it grew at
    std::string position;

    template <class F>
    void fields(F& field)
    {
        field("step", step), field("context", context), field("resets", resets);
        field("type", type), field("spawner", spawner), field("position", position);
    }
};

struct RoomState {
    bool grown = false;                 // depletables have been made here
    std::vector<std::string> openCells; // beside those open from the start
    std::int64_t cellsBoughtAtEntry = 0;
    std::map<std::string, ObjectState> objects; // by id, or by id|context: each quest state has steps of its own
    std::map<std::string, std::vector<double>> regrowing; // spawner -> when each used-up place is free again
    std::map<std::string, int> ordered;                   // spawner -> depletables the game was asked to make

    template <class F>
    void fields(F& field)
    {
        field("grown", grown), field("openCells", openCells), field("cellsBoughtAtEntry", cellsBoughtAtEntry);
        field("objects", objects), field("regrowing", regrowing), field("ordered", ordered);
    }
};

struct ConditionState {
    bool complete = false; // says the game
    std::int64_t done = 0; // counted here
    std::string extraData;
    template <class F>
    void fields(F& field)
    {
        field("complete", complete), field("done", done), field("extraData", extraData);
    }
};

struct QuestState {
    bool seen = false;
    bool complete = false;
    std::map<std::string, ConditionState> conditions; // "goal;condition"
    template <class F>
    void fields(F& field)
    {
        field("seen", seen), field("complete", complete), field("conditions", conditions);
    }
};

// Everything the game server keeps of a player.
struct Player {
    std::string name; // empty: not logged in
    std::string email;

    std::map<std::string, std::int64_t> items;
    std::map<std::string, std::int64_t> storage; // unplaced items that the store doesn't sell
    std::map<std::string, std::int64_t> skills;  // the most the player can have of the item of that name
    std::map<std::string, double> renewed;       // when a renewable item was last due to grow
    std::map<std::string, double> expected;      // when the game, by its own count, lets it grow next
    int level = 0;
    std::vector<int> claimedLevels; // reached in the game, not yet by the experience counted here
    std::map<std::string, Building> buildings;
    std::map<std::string, RoomState> rooms;
    std::map<std::string, QuestState> quests;
    std::string characterName, look;
    rt::Json userData = rt::Json::object();
    int sessions = 0;
    std::set<std::string> rewardTimes;         // server times given out that a reward may still be signed with
    std::map<std::string, int> advertisements; // campaign -> rewards taken on that day
    double advertisementDay = 0;
    int freeSpeedUps = 0;
    std::string ratedEdition;
    std::set<std::string> redeemedCodes;
    double questDay = 0; // whose daily quests these are
    int tutorialHarvests = 0;
    bool wasPaidTutorialTrap = false;

    std::int64_t count(const std::string& itemId) const;
    void add(const ItemCount& items);                      // as far as its skill allows
    std::int64_t canTake(const std::string& itemId) const; // until that
    bool isFull(const std::string& itemId) const { return canTake(itemId) == 0; }
    bool canPay(const Price& price) const;
    bool pay(const Price& price); // all or nothing

    template <class F>
    void fields(F& field)
    {
        field("items", items), field("storage", storage), field("skills", skills), field("renewed", renewed);
        field("expected", expected);
        field("level", level), field("claimedLevels", claimedLevels), field("buildings", buildings);
        field("rooms", rooms), field("quests", quests), field("characterName", characterName), field("look", look);
        field("userData", userData), field("sessions", sessions);
        field("rewardTimes", rewardTimes), field("advertisements", advertisements);
        field("advertisementDay", advertisementDay), field("freeSpeedUps", freeSpeedUps);
        field("ratedEdition", ratedEdition), field("redeemedCodes", redeemedCodes);
        field("questDay", questDay), field("tutorialHarvests", tutorialHarvests);
        field("wasPaidTutorialTrap", wasPaidTutorialTrap);
    }
};

} // namespace server
