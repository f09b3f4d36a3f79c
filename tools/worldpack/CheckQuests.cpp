/*
 * Checks that quests can be met and told: their conditions, the things these point at, the loot
 * they wait for, and the chapters that list the quests. checkQuests builds one Story and takes
 * each quest through checkQuest, which handles the conditions of its goals one by one. On the way
 * it collects the quests marked as last and those for all players. The chapters come after that,
 * because they are measured against the last quest.
 */
#include "Content.h"
#include "Story.h"

#include "content/QuestConditions.h"
#include "content/RoomObjects.h"
#include "content/Rooms.h"
#include "runtime/data/Text.h"

#include <algorithm>
#include <set>

namespace worldpack {
namespace {

// The kind's three lists hold attribute names separated by spaces. They are split and added to the
// two names that any condition may have, and whatever else stands in the element is reported.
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
void checkDialogue(const Findings::Place& place, pugi::xml_node condition, const RoomThing& thing)
{
    // A missing "xp" reads as 0 and is reported just like a written 0.
    place.expect(!condition.child("DialogBox") || thing.attribute("xp").as_int() > 0,
                 "has a <DialogBox>, but the object gives no \"xp\"");
}

// What is pointed at in the safehouse is looked for in the room of this name.
void checkPointing(const Findings::Place& place, const std::string& type, const std::string& roomName)
{
    // For a type that isn't in the list the first half holds on every turn, so the room doesn't
    // matter.
    for (const char* pointing : {"ExploreArea", "FinishBuilding", "MinePrivateRoomObject", "PlayMusic"})
        place.expect(type != pointing || roomName == content::SAFEHOUSE,
                     "the goal's \"roomName\" must be \"Private\" for " + inQuotes(type));
}

// Arrows and "Zeigen" lead to the thing, so what is wanted has to come from there.
void checkLoot(const Content& content, const Findings::Place& place, const Quest& quest, pugi::xml_node condition,
               const RoomThing& thing)
{
    // A missing attribute gives an empty text, not null, so the comparison also works for a
    // condition without a type.
    if (condition.attribute("type").value() != std::string_view("InteractObjectForLoot")) return;
    const std::string id = condition.attribute("objectId").value(), kind = condition.attribute("objectType").value();
    const char* item = condition.attribute("itemId").value();
    // The "items" attribute of a loot entry must equal the wanted item as a whole.
    const auto isYieldOf = [&](pugi::xml_attribute table) {
        return !content.lootTable(table.value()).find_child_by_attribute("loot", "items", item).empty();
    };
    // Applies to conditions that name a kind instead of one object. An "objectType" of "bush"
    // means the growing thing with the id "bush" as well as those with "bush" as their
    // "depletable_cat".
    const auto isMeant = [&](pugi::xml_node growing) {
        return id.empty() && !kind.empty() &&
               (growing.attribute("id").value() == kind || growing.attribute("depletable_cat").value() == kind);
    };
    bool isThere = thing.original, isYielded = isYieldOf(thing.attribute("lootTable"));
    // The quest may itself give the thing another loot table while it runs, and a yield from there
    // is as good as one from the usual table.
    for (const QuestState& state : statesOf(quest.element))
        isYielded |= state.thing == id && isYieldOf(state.change.attribute("lootTable"));
    // Among growing things of the wanted kind it is enough that one yields the item.
    for (const pugi::xml_node growing : content.xml("rooms/depletables.xml").children("object")) {
        isThere |= isMeant(growing);
        isYielded |= isMeant(growing) && isYieldOf(growing.attribute("lootTable"));
    }
    // Stays silent when nothing was found that could yield, since the missing thing is then the
    // trouble, not its loot. checkCondition reports an object that a known room lacks.
    place.expect(isYielded || !isThere, inQuotes(id.empty() ? kind : id) + " never yields " + inQuotes(item));
}

void checkCondition(const Content& content, const Findings::Place& place, const std::string& roomName,
                    pugi::xml_node condition)
{
    const std::string type = condition.attribute("type").value();
    const content::ConditionKind* kind = content::findConditionKind(type);
    // Has to return here, because the lines below read from the kind, which is null for an unknown
    // type.
    if (!place.expect(kind, "there is no condition " + inQuotes(type))) return;
    checkAttributes(place, condition, *kind);
    // Takes the whole of "count" as one attribute name, so a kind that needs a count may list just
    // one there. The copy into a string gives the name the closing zero that pugixml expects.
    place.expect(!kind->needsCount || condition.attribute(std::string(kind->count).c_str()).as_int() > 0,
                 inQuotes(kind->count) + " must be above 0");
    checkPointing(place, type, roomName);
    const std::string object = condition.attribute("objectId").value();
    // Passes if no object is named, the room is unknown, the object is a building, or it stands in
    // the room. Buildings are let through without being looked for there.
    place.expect(object.empty() || !content.room(roomName) || content.isBuilding(object) ||
                     content.thing(roomName, object),
                 inQuotes(object) + " is not in the room " + inQuotes(roomName));
}

void checkQuest(const Content& content, const Findings::Place& place, const Story& story, const Quest& quest)
{
    const pugi::xml_node element = quest.element;
    for (const pugi::xml_node goal : element.child("Goals").children("Goal")) {
        const std::string room = goal.attribute("roomName").value();
        for (const pugi::xml_node condition : goal.children("Condition")) {
            checkCondition(content, place, room, condition);
            // Looked up once and handed to both checks, so they judge the same thing.
            const RoomThing thing = story.thingFor(quest, condition);
            checkDialogue(place, condition, thing);
            checkLoot(content, place, quest, condition, thing);
        }
    }
    place.expect(!element.child("Community") || element.select_node("Goals/Goal/Condition[@type='StartCraft']"),
                 "is for all players together, but no goal is \"StartCraft\", by which they collect");
    // Covers all goals of the quest, not one goal: if two goals each take "rose", the second is
    // reported.
    std::set<std::string> handedIn;
    for (const pugi::xpath_node found : element.select_nodes("Goals/Goal/Condition[@removeItem='true']")) {
        const std::string item = found.node().attribute("itemId").value();
        place.expect(handedIn.insert(item).second, "takes " + inQuotes(item) +
                                                       " twice: each condition would be met by "
                                                       "the same ones");
    }
}

void checkChapters(const Content& content, const Story& story, const std::string& lastQuest, Findings& findings)
{
    std::set<std::string> numbers, listed;
    for (const auto& [name, chapter] : content.json("chapters.json")["Chapters"].members()) {
        const auto place = findings.in("chapters.json").at(name);
        // Without "_" the search gives the largest possible value, and adding 1 wraps it to 0,
        // which the test below turns down. In "Chapter_12" the "_" is at 7, so the number starts
        // at 8 and reads "12".
        const std::size_t number = name.find('_') + 1;
        place.expect(number > 0 && name.find_first_not_of("0123456789", number) == std::string::npos &&
                         numbers.insert(name.substr(number)).second,
                     "chapters are called \"Chapter_0\", \"Chapter_1\" and so on, each with a number of its own");
        for (const rt::Json& entry : chapter["quests"].items()) {
            const std::string& quest = entry.asText();
            place.expect(listed.insert(quest).second, inQuotes(quest) + " is in another chapter already");
            // Whatever has the last quest among its forerunners would continue the story beyond
            // the mark.
            place.expect(!story.before(quest).contains(lastQuest),
                         inQuotes(quest) + " comes after the quest marked \"lastContentQuest\", " +
                             inQuotes(lastQuest) + ": the mark belongs to the story's last one");
        }
    }
    findings.in("chapters.json")
        .expect(listed.contains(lastQuest), "no chapter has the last quest, " + inQuotes(lastQuest));
}

} // namespace

void checkQuests(const Content& content, Findings& findings)
{
    const Story story(content);
    std::vector<std::string> last, ofAll;
    for (const Quest& quest : story.quests()) {
        checkQuest(content, findings.in(quest.file).at(quest.id), story, quest);
        if (quest.element.attribute("lastContentQuest").as_bool()) last.push_back(quest.id);
        if (quest.element.child("Community")) ofAll.push_back(quest.id);
    }
    const auto place = findings.in("quests.xml");
    // Exactly one mark is needed, whereas a quest for all players may also be absent.
    place.expect(last.size() == 1,
                 std::to_string(last.size()) + " quests are marked \"lastContentQuest\", expected one");
    place.expect(ofAll.size() <= 1,
                 std::to_string(ofAll.size()) + " quests have a <Community>: the game counts for one");
    // If several quests are marked, the one read last stands for the mark in the chapters.
    checkChapters(content, story, last.empty() ? "" : last.back(), findings);
}

} // namespace worldpack
