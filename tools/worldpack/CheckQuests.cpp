#include "Content.h"
#include "StoryOrder.h"

#include "content/QuestConditions.h"
#include "content/RoomObjects.h"
#include "content/Rooms.h"
#include "runtime/data/Text.h"

#include <algorithm>
#include <set>

namespace worldpack {
namespace {

bool hasObject(pugi::xml_node room, const std::string& id)
{
    return !room.select_node(("interactiveObjects/object[@id='" + id + "']").c_str()).node().empty();
}

void checkAttributes(const Findings::Place& place, pugi::xml_node condition, const content::ConditionKind& kind)
{
    std::vector<std::string> known{"type", "hideObjectArrows"};
    for (const std::string_view list : {kind.about, kind.count, kind.details})
        std::ranges::move(rt::split(std::string(list), " "), std::back_inserter(known));
    for (const pugi::xml_attribute attribute : condition.attributes())
        place.expect(std::ranges::find(known, attribute.name()) != known.end(),
                     "<Condition> has no attribute " + inQuotes(attribute.name()));
}

// Somebody speaks as soon as experience is handed out for the step; without any, the words wait.
void checkDialogue(const Findings::Place& place, pugi::xml_node object, pugi::xml_node condition)
{
    if (!condition.child("DialogBox")) return;
    const pugi::xml_node state = condition.child("States").find_child_by_attribute("State", "when", "onActive");
    const auto changed = state.child("object").attribute("xp");
    place.expect((changed ? changed : object.attribute("xp")).as_int() > 0,
                 "has a <DialogBox>, but the object gives no \"xp\"");
}

// What rests for hours after it was done must wait for its quest, unless the quest wants something else of it.
void checkMoment(const Findings::Place& place, pugi::xml_node object, pugi::xml_node condition)
{
    const pugi::xml_node state = condition.child("States").find_child_by_attribute("State", "when", "onActive");
    place.expect(object.attribute("steps").as_int() == 0 || object.attribute("resetTime").as_double() == 0 ||
                     state.child("object").attribute("activity"),
                 inQuotes(object.attribute("id").value()) +
                     " can be done before the quest: give it no steps but those in the quest's state \"onActive\", or "
                     "an \"activity\" of its own there");
}

// What is pointed at in the safehouse is looked for in the room of this name.
void checkPointing(const Findings::Place& place, const std::string& type, const std::string& roomName)
{
    for (const char* pointing : {"ExploreArea", "FinishBuilding", "MinePrivateRoomObject", "PlayMusic"})
        place.expect(type != pointing || roomName == content::SAFEHOUSE,
                     "the goal's \"roomName\" must be \"Private\" for " + inQuotes(type));
}

void checkCondition(const Content& content, const Findings::Place& place, const std::string& roomName,
                    pugi::xml_node condition)
{
    const std::string type = condition.attribute("type").value();
    const content::ConditionKind* kind = content::findConditionKind(type);
    if (!place.expect(kind, "there is no condition " + inQuotes(type))) return;
    checkAttributes(place, condition, *kind);
    place.expect(!kind->needsCount || condition.attribute(std::string(kind->count).c_str()).as_int() > 0,
                 inQuotes(kind->count) + " must be above 0");
    for (const char* key : {"itemId", "buildingItemId"}) {
        const std::string item = condition.attribute(key).value();
        if (!item.empty()) content.checkItem(place, item);
    }
    checkPointing(place, type, roomName);
    const std::string object = condition.attribute("objectId").value();
    const pugi::xml_node room = content.room(roomName);
    const pugi::xml_node thing =
        room.child("interactiveObjects").find_child_by_attribute("object", "id", object.c_str());
    checkDialogue(place, thing, condition);
    if (type == "InteractiveObject") checkMoment(place, thing, condition);
    for (const pugi::xpath_node found : condition.select_nodes("States/State/object/@visualType")) {
        const std::string look = std::string(found.attribute().value()) + "_" + thing.attribute("dir").value();
        place.expect(content.hasObject(roomName, look),
                     "there is no drawing objects/" + roomName + "/" + look + ".svg");
    }
    if (!object.empty() && room && !content.isBuilding(object))
        place.expect(hasObject(room, object), inQuotes(object) + " is not in the room " + inQuotes(roomName));
}

void checkQuest(const Content& content, const Findings::Place& place, pugi::xml_node quest)
{
    for (const pugi::xml_node goal : quest.child("Goals").children("Goal")) {
        const std::string room = goal.attribute("roomName").value();
        for (const pugi::xml_node condition : goal.children("Condition"))
            checkCondition(content, place, room, condition);
    }
    std::set<std::string> handedIn;
    for (const pugi::xpath_node found : quest.select_nodes("Goals/Goal/Condition[@removeItem='true']")) {
        const std::string item = found.node().attribute("itemId").value();
        place.expect(handedIn.insert(item).second, "takes " + inQuotes(item) +
                                                       " twice: each condition would be met by "
                                                       "the same ones");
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
    std::string lastQuest;
    for (const char* file : {"quests.xml", "dailyQuests.xml"}) {
        for (const pugi::xpath_node found : content.xml(file).select_nodes(".//Quest")) {
            checkQuest(content, findings.in(file).at(found.node().attribute("id").value()), found.node());
            if (found.node().attribute("lastContentQuest").value() != std::string_view("true")) continue;
            lastQuest = found.node().attribute("id").value();
            ++last;
        }
    }
    findings.in("quests.xml")
        .expect(last == 1, std::to_string(last) + " quests are marked \"lastContentQuest\", expected one");

    const auto ancestors = ancestorsOf(questsOf(content));
    std::set<std::string> numbers;
    bool isLastListed = false;
    for (const auto& [name, chapter] : content.json("chapters.json")["Chapters"].members()) {
        const auto place = findings.in("chapters.json").at(name);
        const std::size_t number = name.find('_') + 1;
        place.expect(number > 0 && name.find_first_not_of("0123456789", number) == std::string::npos &&
                         numbers.insert(name.substr(number)).second,
                     "chapters are called \"Chapter_0\", \"Chapter_1\" and so on, each with a number of its own");
        for (const rt::Json& quest : chapter["quests"].items()) {
            isLastListed |= quest.asText() == lastQuest;
            const auto before = ancestors.find(quest.asText());
            place.expect(before == ancestors.end() || !before->second.contains(lastQuest),
                         inQuotes(quest.asText()) + " comes after the quest marked \"lastContentQuest\", " +
                             inQuotes(lastQuest) + ": the mark belongs to the story's last one");
        }
    }
    findings.in("chapters.json").expect(isLastListed, "no chapter has the last quest, " + inQuotes(lastQuest));
}

} // namespace worldpack
