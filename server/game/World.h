#pragma once

#include "game/Player.h"
#include "runtime/files/Files.h"

#include <memory>
#include <optional>

namespace pugi {
class xml_node;
}

namespace server {

// One recipe or production of a building.
struct Production {
    std::string id;
    ItemCount income;      // empty item: none
    std::string lootTable; // empty: none
    double seconds = 0;
    Price recipe;
    std::string quest;
    int level = 0; // of the player, counted from 1; 0: any
    std::vector<std::string> buildings;
};

struct Item {
    std::string id;
    enum class Kind { equipment, building, clothing } kind = Kind::equipment;
    bool isSellable = true;
    bool isReturnable = true;
    bool isConsumable = false;
    bool isCouture = false;
    std::string quest;
    int level = 0;
    Price price;
    Price reward;
    // Buildings only.
    std::vector<Price> upgrades;
    std::vector<Production> productions;
    std::string productionWhenPlaced;
    std::int64_t harvestEnergy = 1;
    std::vector<int> roomCaps;

    const Production* production(const std::string& id) const;
    std::int64_t priceIn(const std::string& currency) const;
    // The store sells it, or it can be had for hard currency.
    bool canBeBought() const { return !price.empty() && (isSellable || priceIn("hardCurrency") > 0); }
};

struct Product { // sold for real money
    std::string id, rewardId;
    std::int64_t rewardCount = 0;
    bool isRefill = false; // the count is a share of the maximum in percent
    template <class F>
    void fields(F& field)
    {
        field("id", id), field("rewardId", rewardId), field("rewardCount", rewardCount), field("isRefill", isRefill);
    }
};

struct LootEntry {
    std::string itemId;
    std::int64_t count = 1;
    double weight = 0;   // among the entries of the table
    double chance = 100; // percent, that it then drops
    bool onlyOnLast = false;
};

struct Level {
    std::int64_t experience = 0, maxEnergy = 0;
    Price rewards;
};

struct Renewable {
    double seconds = 0;
    std::int64_t count = 0;
};

// What a step on a room's object takes and gives.
struct ObjectRules {
    int steps = 0;
    std::int64_t experience = 0;
    Price costs;
    Price takenAtFirstStep; // preconditions that are used up
    Price heldAtFirstStep;  // all preconditions
    double resetSeconds = 0;
    std::string lootTable;
    bool isDepletable = false;

    bool isFree() const { return costs.empty() && takenAtFirstStep.empty(); }
    // Something for nothing, which can be had once.
    bool isGift() const { return isFree() && resetSeconds <= 0 && (experience > 0 || !lootTable.empty()); }
};

// An object at whose places depletables grow.
struct Spawner {
    struct Place {
        int x = 0, y = 0;
        std::string createType;
    };
    std::vector<Place> places;
    int most = 0;
    double regrowSeconds = 0;
};

struct CellPrice {
    std::string itemId;
    std::int64_t basePrice = 0;
    double factor = 0;
};

// A building that waits under the gloom for whoever uncovers it.
struct FoundBuilding {
    std::string id, itemId;
    int x = 0, y = 0;
    std::string facing;
};

struct Room {
    std::string name, quest;
    int minLevel = 0;
    int cellSize = 0, columns = 0, rows = 0;
    std::vector<std::string> openCells; // one empty entry when the room lists none
    std::map<std::string, std::vector<CellPrice>> cellPrices;
    std::map<std::string, Spawner> spawners;
    std::vector<FoundBuilding> foundBuildings;
};

struct Quest {
    struct Condition {
        std::string type;
        std::string about; // what it counts, in the words of Call::did; empty: anything
        std::string state; // of the object, in which alone work counts; empty: any
        std::int64_t count = 0;
        bool removesItems = false;
    };
    std::string id;
    std::vector<std::string> depends;
    int minLevel = 0;
    bool isLocked = false, isDaily = false, isCommunity = false;
    int neededByAll = 1;                         // of a community quest
    std::map<std::string, Condition> conditions; // "goal;condition"
    Price rewards;                               // those of a chapter that it ends among them
};

// How a quest changes an object of a room while the quest, or one of its conditions, is open or complete.
struct QuestStateOfObject {
    std::string quest, condition; // no condition: the whole quest
    bool isForComplete = false;
};

// An advertising campaign that is switched on.
struct Campaign {
    std::string name, rewardType;
    ItemCount reward; // no item: a free speed-up
    int perDay = 0, allPerDay = 0;
    int minLevel = 0;
    bool isTest = false;
};

struct RatingReward {
    ItemCount reward;
    std::string edition; // players who rated an earlier one are asked, and rewarded, again; empty: no reward
};

// The rules of the world, read from the same files that the game gets.
class World {
public:
    using Files = std::map<std::string, std::string>; // path in the shared archive -> text
    // Throws std::runtime_error naming the file that is missing or broken.
    explicit World(const Files& files);
    static Files readArchive(const rt::Path& contentFolder);
    // The file that tells when pictures, sounds or clips last changed; not there: nobody knows.
    static rt::Path dateOfAssets(const rt::Path& contentFolder);

    std::map<std::string, Item> items;
    std::map<std::string, std::string> outfits; // by their pieces
    std::map<std::string, Product> products;
    std::map<std::string, std::vector<LootEntry>> lootTables;
    std::vector<Level> levels;
    std::map<std::string, std::int64_t> skills; // at the start
    struct SkillPoint {
        std::int64_t cost = 0, gains = 0;
    };
    std::map<std::string, SkillPoint> skillPoints;
    std::map<std::string, Renewable> renewables;
    std::map<std::string, Room> rooms;
    std::map<std::string, Quest> quests;
    std::map<std::string, QuestStateOfObject> questStates; // by the id that the game names them with
    std::vector<Campaign> campaigns;
    RatingReward ratingReward;
    std::map<std::string, Price> codes; // gifts for who knows the word
    std::map<std::string, std::int64_t> startItems, startStorage;
    std::string startLook; // of a character that nobody has made

    const Item* item(const std::string& id) const;
    const Item* clothing(const std::string& id) const; // also by a piece that belongs to it; null: nothing to buy
    const Room* room(const std::string& name) const;
    const QuestStateOfObject* questState(const std::string& context) const; // null: there is none of that id
    // The rules of an object of the room, or of a depletable by its definition (in any room);
    // `context` is the quest state it is shown in: one of its own.
    std::optional<ObjectRules> object(const std::string& room, const std::string& id, const std::string& context) const;
    std::optional<ObjectRules> depletable(const std::string& definition) const;
    bool isDepletableOf(const std::string& definition, const std::string& key) const; // by id or category
    int levelOf(std::int64_t experience) const;                                       // counted from 0

private:
    void readItems(const Files& files);
    void readProgress(const Files& files);
    void readRewards(const Files& files);
    void readRooms(const Files& files);
    void readQuests(const Files& files, const char* name, bool daily);
    void readChapters(const Files& files);
    void addQuest(const pugi::xml_node& element, std::vector<std::string> depends, bool daily);

    struct Elements;
    std::shared_ptr<Elements> mElements;
};

} // namespace server
