// Whether the story can be played from its beginning to its end, with what the world offers.
#include "Reach.h"
#include "StoryOrder.h"

#include <algorithm>

namespace worldpack {
namespace {

using pugi::xml_node;

constexpr int FIRST_LEVEL = 1; // of new players

// One condition of a quest that a player has opened.
class Condition {
public:
    Condition(const Content& content, Reach& reach, xml_node goal, xml_node element)
        : mContent(content), mReach(reach), mRoom(goal.attribute("roomName").value()), mElement(element)
    {
    }

    bool canBeMet() const
    {
        const std::string type = text("type");
        if (type == "InteractiveObject") return useObject();
        if (type == "InteractObjectForLoot") return useObject() && mReach.has(text("itemId"));
        if (type == "PlayMusic") return mReach.has(text("objectId"));
        if (type == "WearItem") return hasCouture(text("itemCategory"));
        if (type == "OwnItems") return mReach.has(text("itemId"));
        if (type == "Consumable") return mReach.has(text("itemId")) && item("itemId")["consumable"].asBool();
        if (type == "ExploreArea") return text("cellId") == "ANY" || mReach.canUncover(text("cellId"));
        if (type == "FinishBuilding") return mReach.canFinish(text("itemId"));
        if (type == "StartCraft") return canProduce("miningId", text("craftingOptionId"));
        if (type == "HarvestCraftingItem") return canHarvest();
        if (type == "MinePrivateRoomObject" || type == "StartMiningPrivateRoomObject")
            return mReach.canFinish(text("objectType")) && item("objectType")["miningOptions"].size() > 0;
        const std::string building = text("buildingItemId");
        if (type.find("PrivateRoomItem") != std::string::npos) return building.empty() || mReach.has(building);
        return false; // the others wait for neighbours, whom nobody has
    }

private:
    std::string text(const char* name) const { return mElement.attribute(name).value(); }
    const rt::Json& item(const char* name) const { return mContent.item(text(name)); }

    bool useObject() const
    {
        const std::string id = text("objectId");
        if (id.empty()) return mContent.depletables().contains(text("objectType"));
        const xml_node object =
            mContent.room(mRoom).child("interactiveObjects").find_child_by_attribute("object", "id", id.c_str());
        const xml_node state = mElement.child("States").find_child_by_attribute("State", "when", "onActive");
        return mReach.use(mRoom, object, state.child("object"));
    }
    bool hasCouture(const std::string& category) const
    {
        const auto& clothes = mContent.json("Items/clothes.json")["items"].members();
        return std::ranges::any_of(clothes, [&](const auto& entry) {
            return entry.second["category"].asText() == category && entry.second["type"].asText() == "solanthe" &&
                   mReach.has(entry.first);
        });
    }
    bool canProduce(const char* key, const std::string& value) const
    {
        const auto& options = item("objectType")["miningOptions"].items();
        return std::ranges::any_of(options, [&](const rt::Json& option) {
            return option[key].asText() == value && mReach.canProduce(text("objectType"), option);
        });
    }
    bool canHarvest() const
    {
        const auto& options = item("objectType")["miningOptions"].items();
        return std::ranges::any_of(options, [&](const rt::Json& option) {
            const xml_node product = mContent.lootTable(option["lootTable"].asText()).child("loot");
            return product.attribute("items").value() == text("itemId") &&
                   mReach.canProduce(text("objectType"), option);
        });
    }

    const Content& mContent;
    Reach& mReach;
    std::string mRoom;
    xml_node mElement;
};

// What keeps a player from completing the quest; empty when nothing does.
std::string obstacle(const Content& content, Reach& reach, const Quest& quest)
{
    if (quest.element.attribute("isLocked").as_int() == 1) return "is locked";
    for (const std::string& id : quest.depends)
        if (!reach.isComplete(id)) return "waits for " + inQuotes(id);
    for (const xml_node goal : quest.element.child("Goals").children("Goal"))
        for (const xml_node condition : goal.children("Condition"))
            if (!Condition(content, reach, goal, condition).canBeMet()) {
                const std::string room = goal.attribute("roomName").value();
                return "can't be completed: " + inQuotes(condition.attribute("type").value()) + " of " +
                       inQuotes(goal.child_value("Description")) +
                       (content.room(room) && !reach.isOnMap(room)
                            ? ", as " + inQuotes(room) + " isn't on the map (rooms/mapRooms.json)"
                            : "");
            }
    return "";
}

void playThrough(const Content& content, const std::vector<Quest>& quests, Reach& reach, Findings& findings)
{
    while (reach.grow())
        for (const Quest& quest : quests)
            if (!reach.isComplete(quest.id) && obstacle(content, reach, quest).empty()) reach.complete(quest.element);
    for (const Quest& quest : quests)
        if (!reach.isComplete(quest.id))
            findings.in(quest.file).at(quest.id).expect(false, obstacle(content, reach, quest));
}

void checkThatAllCanBeHad(const Content& content, const Reach& reach, Findings& findings)
{
    for (const char* file : {"Items/equipment.json", "Items/clothes.json", "Items/buildings.json"})
        for (const auto& [id, item] : content.json(file)["items"].members())
            findings.in(file).at(id).expect(reach.has(id) || item["category"].asText() == "Dummies",
                                            "nobody can come by it");
}

// "room/object" of everything that the quest changes while it is in play.
std::set<std::string> changedObjects(const Quest& quest)
{
    std::set<std::string> objects;
    for (const xml_node goal : quest.element.child("Goals").children("Goal"))
        for (const xml_node condition : goal.children("Condition"))
            if (condition.child("States").find_child_by_attribute("State", "when", "onActive"))
                objects.insert(std::string(goal.attribute("roomName").value()) + "/" +
                               condition.attribute("objectId").value());
    for (const xml_node state : quest.element.child("States").children("State"))
        objects.insert(std::string(state.attribute("roomName").value()) + "/" + state.attribute("objectId").value());
    return objects;
}

void checkOrder(const std::vector<Quest>& quests, Findings& findings)
{
    const auto ancestors = ancestorsOf(quests);
    std::map<std::string, std::vector<const Quest*>> changing;
    for (const Quest& quest : quests) {
        const auto place = findings.in(quest.file).at(quest.id);
        place.expect(!ancestors.at(quest.id).contains(quest.id), "depends on itself in the end");
        for (const std::string& object : changedObjects(quest)) {
            for (const Quest* other : changing[object])
                place.expect(ancestors.at(quest.id).contains(other->id) || ancestors.at(other->id).contains(quest.id),
                             "changes " + inQuotes(object) + " while " + inQuotes(other->id) + " may change it too");
            changing[object].push_back(&quest);
        }
    }
}

// Nobody should be sent to a room that is still closed to him. A completed quest proves the level at which it opens.
void checkLevels(const Content& content, const std::vector<Quest>& quests, Findings& findings)
{
    const auto ancestors = ancestorsOf(quests);
    for (const Quest& quest : quests) {
        int reached = FIRST_LEVEL;
        for (const Quest& other : quests)
            if (other.id == quest.id || ancestors.at(quest.id).contains(other.id))
                reached = std::max(reached, other.element.attribute("minLevel").as_int());
        for (const xml_node goal : quest.element.child("Goals").children("Goal")) {
            const std::string room = goal.attribute("roomName").value();
            const int level = content.room(room).attribute("minLevel").as_int();
            findings.in(quest.file)
                .at(quest.id)
                .expect(reached >= level,
                        "opens before level " + std::to_string(level) + ", when " + inQuotes(room) + " does");
        }
    }
}

} // namespace

void checkStory(const Content& content, Findings& findings)
{
    const std::vector<Quest> quests = questsOf(content);
    checkOrder(quests, findings);
    checkLevels(content, quests, findings);
    Reach reach(content);
    playThrough(content, quests, reach, findings);
    checkThatAllCanBeHad(content, reach, findings);
}

} // namespace worldpack
