// Whether a player can do something, in whatever order, after which a quest never ends, ends by itself or never opens.
#include "Story.h"

#include "content/QuestConditions.h"

#include <algorithm>

namespace worldpack {
namespace {

using pugi::xml_node;

// What the quest brings at least: its reward, and the work that it asks for.
int experienceOf(const Story& story, const Quest& quest)
{
    // Rewards of 20 XP and a goal at a thing with 5 steps of 3 XP make 20 + 5 * 3 = 35. Other
    // kinds of goals add nothing, which keeps the sum a lower bound.
    int sum = 0;
    for (const pugi::xpath_node found : quest.element.select_nodes("Rewards/Reward[@item='XP']"))
        sum += found.node().attribute("count").as_int();
    for (const pugi::xpath_node found : quest.element.select_nodes("Goals/Goal/Condition[@type='InteractiveObject']")) {
        const RoomThing thing = story.thingFor(quest, found.node());
        sum += thing.attribute("steps").as_int() * thing.attribute("xp").as_int();
    }
    return sum;
}

// Checks a single quest. The constructor adds up what the player has at least when it opens, run()
// then compares the goals with that. It keeps references to the content, the story and the quest,
// so these must outlive it.
class QuestCheck {
public:
    QuestCheck(const Content& content, Findings& findings, const Story& story, const Quest& quest)
        : mContent(content),
          mStory(story),
          mQuest(quest),
          mPlace(findings.in(quest.file).at(quest.id)),
          mBefore(story.before(quest.id))
    {
        // The quest's own experience is left out, since it isn't earned yet when the quest opens,
        // but its own minLevel counts. With 2 and 4 before it and 3 of its own, mLevel becomes 4.
        for (const Quest& each : story.quests()) {
            const bool isBefore = mBefore.contains(each.id);
            if (isBefore) mExperience += experienceOf(story, each);
            if (isBefore || each.id == quest.id) mLevel = std::max(mLevel, each.element.attribute("minLevel").as_int());
        }
    }

    void run() const
    {
        // Filled by all conditions before it is checked, so a building that several goals need is
        // reported once.
        std::set<std::string> needed;
        for (const pugi::xpath_node found : mQuest.element.select_nodes("Goals/Goal/Condition")) {
            const xml_node condition = found.node();
            checkLimit(condition);
            checkMoment(condition);
            addBuildings(condition, needed);
        }
        for (const std::string& building : needed)
            mPlace.expect(
                canBeHadAgain(mContent.item(building)),
                "needs " + inQuotes(building) +
                    ", which can be sold before but not bought again: forbid the one (\"isItemReturnable\") " +
                    "or allow the other (\"level\", \"quest\")");
        checkDiscoveries();
        checkLevel();
    }

private:
    // True for a condition that counts only what happens while the quest is open. A type that
    // findConditionKind doesn't know gives false and so can't keep a quest from ending by itself.
    static bool waitsForTheQuest(const pugi::xpath_node& condition)
    {
        const auto* kind = content::findConditionKind(condition.node().attribute("type").value());
        return kind && !kind->countsEarlier;
    }

    // Whoever has as many as he may have can't buy another.
    void checkLimit(xml_node condition) const
    {
        const std::string building = condition.attribute("buildingItemId").value();
        const bool isPurchase = condition.attribute("type").value() == std::string_view("BuyPrivateRoomItem");
        const rt::Json& limits = mContent.item(building)["roomCaps"];
        // Without "roomCaps" there is no limit that could get in the way. Past this line
        // limits.at(0) exists.
        if (limits.size() == 0) return;
        mPlace.expect(!isPurchase, "wants " + inQuotes(building) +
                                       " to be bought, which who has it already can't do: ask for "
                                       "\"HavePrivateRoomItem\"");
        // Compared with the first entry: if that is 2, a count of 2 passes and 3 is reported.
        mPlace.expect(condition.attribute("count").as_int() <= limits.at(0).asNumber(),
                      "wants more of " + inQuotes(building) + " than anybody may have (\"roomCaps\")");
    }

    // What is done for today, or for good, when the quest opens must have something new to do then.
    void checkMoment(xml_node condition) const
    {
        const std::string id = condition.attribute("objectId").value();
        // The same thing seen twice: as it is before the quest opens, and as the condition finds
        // it once the quest is open. The trouble lies in the difference between the two.
        const RoomThing before = mStory.thingBefore(mQuest, condition.parent().attribute("roomName").value(), id);
        const RoomThing wanted = mStory.thingFor(mQuest, condition);
        const bool isDeed = condition.attribute("type").value() == std::string_view("InteractiveObject");
        const bool canBeBought = !isDeed && isForSale(mContent.item(condition.attribute("itemId").value()));
        // Gone for good: a gift that may be taken beforehand, that the quest's own state doesn't
        // ask for and that no shop can replace. Buying helps where an item is wanted, not where
        // the deed itself is.
        const bool isGone = before.isGift() && !wanted.isWanted && !canBeBought;
        // Done for today: a deed that comes back after its "resetTime", unless the quest's change
        // gives the thing an "activity" of its own.
        const bool isResting =
            isDeed && before.attribute("resetTime").as_double() > 0 && !wanted.change.attribute("activity");
        // What isn't seen or has no steps before the quest can't be done too early, so it passes
        // whatever the two flags say.
        mPlace.expect(!before.isSeen() || !before.hasSteps() || (!isGone && !isResting),
                      inQuotes(id) + " can be done before the quest: give it no steps but those in the quest's state "
                                     "\"onActive\", or an \"activity\" of its own there");
    }

    // Those that it names, and the workshops of what the player has to own.
    void addBuildings(xml_node condition, std::set<std::string>& needed) const
    {
        // These attributes hold ids of other things too, depending on the condition's type;
        // isBuilding picks out the ones that matter here.
        for (const char* name : {"buildingItemId", "objectType", "itemId", "objectId"})
            if (const std::string id = condition.attribute(name).value(); mContent.isBuilding(id)) needed.insert(id);
        if (condition.attribute("type").value() != std::string_view("OwnItems")) return;
        // Finds the workshops by their product. If an option of "Workbench" makes the wanted item
        // and lists "Sawmill" under "buildings", both are added, because losing either would stop
        // the work.
        for (const auto& [id, building] : mContent.json("Items/buildings.json")["items"].members())
            for (const rt::Json& option : building["miningOptions"].items()) {
                const xml_node product = mContent.lootTable(option["lootTable"].asText()).child("loot");
                // Both values are C strings, for which == would compare addresses; the string_view
                // makes it compare the letters.
                if (std::string_view(product.attribute("items").value()) != condition.attribute("itemId").value())
                    continue;
                needed.insert(id);
                for (const rt::Json& other : option["buildings"].items()) needed.insert(other.asText());
            }
    }

    bool canBeHadAgain(const rt::Json& building) const
    {
        // A building passes if the shop surely offers it by now or if it can't be sold at all.
        // mLevel is the least level the player can have, so with 4 a building of level 5 doesn't
        // count as offered. A "quest" must be among those complete before this one. A missing
        // "isItemReturnable" counts as true.
        const std::string& quest = building["quest"].asText();
        const bool isOffered =
            isForSale(building) && building["level"].asNumber() <= mLevel && (quest.empty() || mBefore.contains(quest));
        return isOffered || !building["isItemReturnable"].asBool(true);
    }

    // Whoever clears the fog early would have the quest behind him before he has read it; and one about a building
    // under the fog would be met by any other one.
    void checkDiscoveries() const
    {
        if (!mQuest.element.select_node("Goals/Goal/Condition[@type='ExploreArea']")) return;
        const auto conditions = mQuest.element.select_nodes("Goals/Goal/Condition");
        // One goal that waits for the quest is enough: the others may be met beforehand without
        // ending it.
        mPlace.expect(std::ranges::any_of(conditions, waitsForTheQuest),
                      "would end by itself where the fog is gone already: add a goal that counts only while the quest "
                      "is open, like \"InteractiveObject\" or \"StartCraft\"");
        for (const pugi::xpath_node found :
             mQuest.element.select_nodes("Goals/Goal/Condition[@type='FinishBuilding']")) {
            const std::string id = found.node().attribute("itemId").value();
            const rt::Json& building = mContent.item(id);
            // These are the buildings of this kind that already stand in the rooms as "mining"
            // objects. With two of them the goal could be met by the wrong one. With one, a bought
            // building could still meet it, unless the shop ties the item to this very quest. With
            // none, neither check has anything to say.
            const auto hidden = mContent.xml("rooms/rooms.xml")
                                    .select_nodes((".//object[@type='mining'][@visualType='" + id + "']").c_str());
            mPlace.expect(hidden.size() < 2, "would be met by another " + inQuotes(id) + " under the fog");
            mPlace.expect(hidden.empty() || !isForSale(building) || building["quest"].asText() == mQuest.id,
                          "would be met by a " + inQuotes(id) + " from the shop: its \"quest\" must be this one");
        }
    }

    // Daily quests may come later; the story goes on at once.
    void checkLevel() const
    {
        const rt::Json& levels = mContent.json("userlevel.json")["levels"];
        const int level = mQuest.element.attribute("minLevel").as_int();
        // A missing minLevel reads as 0 and asks for nothing. The last test keeps the index below
        // within the table.
        if (mQuest.file != "quests.xml" || level < 1 || levels.size() < static_cast<std::size_t>(level)) return;
        // Levels count from 1, the table from 0: level 3 reads the entry at 2. If that says 100 XP
        // and the quests before bring 80, the story would stand still here.
        const double needed = levels.at(static_cast<std::size_t>(level) - 1)["XP"].asNumber();
        mPlace.expect(mExperience >= needed, "opens at level " + std::to_string(level) +
                                                 ", for which the quests before it bring too little experience: " +
                                                 std::to_string(mExperience));
    }

    // The references come first and mBefore last among them, while mLevel and mExperience start
    // from their defaults and are raised in the constructor's body, which needs mBefore and mQuest
    // set.
    const Content& mContent;
    const Story& mStory;
    const Quest& mQuest;
    const Findings::Place mPlace;
    const std::set<std::string>& mBefore; // the quests that are complete when it opens
    int mLevel = 1, mExperience = 0;      // that the player has at least by then
};

} // namespace

void checkDeadEnds(const Content& content, Findings& findings)
{
    // Has to live through the whole loop, as the checks refer to its quests and to its sets of
    // earlier quests.
    const Story story(content);
    for (const Quest& quest : story.quests()) QuestCheck(content, findings, story, quest).run();
}

} // namespace worldpack
