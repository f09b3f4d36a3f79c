// Whether the story can be played from its beginning to its end, with what the world offers.
#include "Reach.h"
#include "Story.h"

#include <algorithm>

namespace worldpack {
namespace {

using pugi::xml_node;

constexpr int FIRST_LEVEL = 1; // of new players

// One condition of a quest that a player has opened.
class Condition {
public:
    Condition(const Content& content, Reach& reach, xml_node element, const RoomThing& thing)
        : mContent(content), mReach(reach), mElement(element), mThing(thing)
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
        const std::string room = mElement.parent().attribute("roomName").value();
        return text("objectId").empty() ? mContent.depletables().contains(text("objectType"))
                                        : mReach.use(room, mThing);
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
    xml_node mElement;
    const RoomThing& mThing; // that it is about, if any
};

// What keeps a player from completing the quest; empty when nothing does.
std::string obstacle(const Content& content, Reach& reach, const Story& story, const Quest& quest)
{
    if (quest.element.attribute("isLocked").as_int() == 1) return "is locked";
    for (const std::string& id : quest.depends)
        if (!reach.isComplete(id)) return "waits for " + inQuotes(id);
    for (const xml_node goal : quest.element.child("Goals").children("Goal"))
        for (const xml_node condition : goal.children("Condition")) {
            const RoomThing thing = story.thingFor(quest, condition);
            if (Condition(content, reach, condition, thing).canBeMet()) continue;
            const std::string room = goal.attribute("roomName").value();
            const xml_node changer = thing.change.select_node("ancestor::Quest").node();
            return "can't be completed: " + inQuotes(condition.attribute("type").value()) + " of " +
                   inQuotes(goal.child_value("Description")) +
                   (thing.change && !thing.isWanted
                        ? " once " + inQuotes(changer.attribute("id").value()) + " is complete"
                        : "") +
                   (content.room(room) && !reach.isOnMap(room)
                        ? ", as " + inQuotes(room) + " isn't on the map (rooms/mapRooms.json)"
                        : "");
        }
    return "";
}

void playThrough(const Content& content, const Story& story, Reach& reach, Findings& findings)
{
    while (reach.grow())
        for (const Quest& quest : story.quests())
            if (!reach.isComplete(quest.id) && obstacle(content, reach, story, quest).empty())
                reach.complete(quest.element);
    for (const Quest& quest : story.quests())
        if (!reach.isComplete(quest.id))
            findings.in(quest.file).at(quest.id).expect(false, obstacle(content, reach, story, quest));
}

void checkThatAllCanBeHad(const Content& content, const Reach& reach, Findings& findings)
{
    for (const char* file : {"Items/equipment.json", "Items/clothes.json", "Items/buildings.json"})
        for (const auto& [id, item] : content.json(file)["items"].members())
            findings.in(file).at(id).expect(reach.has(id) || !item["isItemSellable"].asBool(true),
                                            "nobody can come by it, expected \"isItemSellable\": false then");
}

bool isAbout(const Quest& quest, const QuestState& change)
{
    return std::ranges::any_of(statesOf(quest.element), [&](const QuestState& own) {
        return !own.isLasting && own.room == change.room && own.thing == change.thing;
    });
}

// Goals take turns at a thing, but what a whole quest changes stays so until its end.
void checkOrder(const Story& story, Findings& findings)
{
    for (const Quest& quest : story.quests()) {
        const auto place = findings.in(quest.file).at(quest.id);
        const auto isOrdered = [&](const Quest& other) {
            return story.before(quest.id).contains(other.id) || story.before(other.id).contains(quest.id);
        };
        place.expect(!story.before(quest.id).contains(quest.id), "depends on itself in the end");
        for (const QuestState& state : statesOf(quest.element))
            for (const Quest& other : story.quests())
                place.expect(state.isOfGoal || state.isLasting || other.id == quest.id || isOrdered(other) ||
                                 !isAbout(other, state),
                             "changes " + inQuotes(state.thing) + " while " + inQuotes(other.id) + " may need it");
    }
}

// Nobody should be sent to a room that is still closed to him. A completed quest proves the level at which it opens.
void checkLevels(const Content& content, const Story& story, Findings& findings)
{
    for (const Quest& quest : story.quests()) {
        int reached = FIRST_LEVEL;
        for (const Quest& other : story.quests())
            if (other.id == quest.id || story.before(quest.id).contains(other.id))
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
    const Story story(content);
    checkOrder(story, findings);
    checkLevels(content, story, findings);
    Reach reach(content);
    playThrough(content, story, reach, findings);
    checkThatAllCanBeHad(content, reach, findings);
}

} // namespace worldpack
