#include "Content.h"

#include "runtime/data/Text.h"

#include <algorithm>

namespace worldpack {
namespace {

constexpr const char* CONDITIONS[] = {"InteractiveObject",
                                      "InteractObjectForLoot",
                                      "PlayMusic",
                                      "WearItem",
                                      "OwnItems",
                                      "Consumable",
                                      "ExploreArea",
                                      "BuyPrivateRoomItem",
                                      "HavePrivateRoomItem",
                                      "HavePrivateRoomItemFromStorage",
                                      "FinishBuilding",
                                      "MinePrivateRoomObject",
                                      "StartMiningPrivateRoomObject",
                                      "StartCraft",
                                      "HarvestCraftingItem",
                                      "KillBoss",
                                      "DefeatOpponents",
                                      "WinFightWithNeighbours",
                                      "FightWithNeighbours",
                                      "WinConsecutiveFights",
                                      "ProtectBuildings",
                                      "VisitUniqNeighbours",
                                      "HaveNeighbours"};

bool hasObject(pugi::xml_node room, const std::string& id)
{
    return !room.select_node(("interactiveObjects/object[@id='" + id + "']").c_str()).node().empty();
}

void checkRoomName(const Content& content, const Findings::Place& place, const std::string& name)
{
    place.expect(name.empty() || !content.room(name).empty(), "unknown room " + inQuotes(name));
}

void checkCondition(const Content& content, const Findings::Place& place, const std::string& roomName,
                    pugi::xml_node condition)
{
    const std::string type = condition.attribute("type").value();
    place.expect(std::ranges::find(CONDITIONS, type) != std::end(CONDITIONS),
                 "there is no condition " + inQuotes(type));
    for (const char* key : {"itemId", "buildingItemId"}) {
        const std::string item = condition.attribute(key).value();
        if (!item.empty()) content.checkItem(place, item);
    }
    const std::string object = condition.attribute("objectId").value();
    const pugi::xml_node room = content.room(roomName);
    if (!object.empty() && room)
        place.expect(hasObject(room, object), inQuotes(object) + " is not in the room " + inQuotes(roomName));
}

void checkQuest(const Content& content, const Findings::Place& place, pugi::xml_node quest)
{
    for (const char* child : {"Title", "Goals", "Rewards"})
        place.expect(!quest.child(child).empty(), std::string("no <") + child + ">");
    for (const std::string& id : rt::split(quest.attribute("depends").value(), ";")) {
        place.expect(id.empty() || content.quests().contains(id), "depends on the unknown quest " + inQuotes(id));
    }
    checkRoomName(content, place, quest.attribute("onCompleteGotoRoom").value());
    for (const pugi::xml_node goal : quest.child("Goals").children("Goal")) {
        const std::string room = goal.attribute("roomName").value();
        checkRoomName(content, place, room);
        for (const pugi::xml_node condition : goal.children("Condition"))
            checkCondition(content, place, room, condition);
    }
    for (const pugi::xml_node reward : quest.child("Rewards").children("Reward")) {
        content.checkItem(place.at("Rewards"), reward.attribute("item").value());
    }
    for (const pugi::xpath_node found : quest.select_nodes("States/State")) {
        const std::string room = found.node().attribute("roomName").value();
        const std::string object = found.node().attribute("objectId").value();
        place.expect(hasObject(content.room(room), object),
                     "changes " + inQuotes(object) + ", which is not in the room " + inQuotes(room));
    }
}

} // namespace

void checkQuests(const Content& content, Findings& findings)
{
    int last = 0;
    for (const char* file : {"quests.xml", "dailyQuests.xml"}) {
        for (const pugi::xpath_node found : content.xml(file).select_nodes(".//Quest")) {
            checkQuest(content, findings.in(file).at(found.node().attribute("id").value()), found.node());
            last += found.node().attribute("lastContentQuest").value() == std::string_view("true");
        }
    }
    findings.in("quests.xml")
        .expect(last == 1, std::to_string(last) + " quests are marked \"lastContentQuest\", expected one");

    for (const auto& [name, chapter] : content.json("chapters.json")["Chapters"].members()) {
        const auto place = findings.in("chapters.json").at(name);
        place.expect(chapter["quests"].size() > 0, "has no quests");
        for (const rt::Json& quest : chapter["quests"].items()) {
            place.expect(content.quests().contains(quest.asText()), "unknown quest " + inQuotes(quest.asText()));
        }
        content.checkCounts(place.at("reward"), chapter["reward"]);
        checkRoomName(content, place, chapter["gotoOnFinish"].asText());
    }
    for (const rt::Json& quest : content.json("rewardQuests.json")["quests"].items()) {
        findings.in("rewardQuests.json")
            .expect(content.quests().contains(quest.asText()), "unknown quest " + inQuotes(quest.asText()));
    }
}

} // namespace worldpack
