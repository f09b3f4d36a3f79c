// What each kind of condition counts, and what it tells the server.
#include "QuestsFixture.h"
#include "game/Backend/CharacterCustomization/CharacterCustomizationManager.h"
#include "game/Backend/CharacterCustomization/Data/CharLookData.h"
#include "game/Backend/Interactions/InteractionsManager.h"
#include "game/Backend/Neighbours/Events/NeighboursEvents.h"
#include "game/Backend/Quests/Data/Conditions/BaseSpecificObjectCondition.h"
#include "game/Backend/Rooms/PHP/getPrivateRoomObjectsMessage.h"
#include "game/Backend/Store/StoreManager.h"

using namespace game;
using testing::ElementsAre;
using testing::IsEmpty;

// Gives the condition tests a small catalogue of items, buildings and loot, and shortcuts to
// deliver buildings and to start with one opened quest.
class ConditionsTest : public QuestsTest {
protected:
    ConditionsTest()
    {
        // The content has to be in place before a test logs in, which is why it is set in the
        // constructor.
        shared["Items/equipment.json"] = R"({"items": {"axe": {}, "currency": {},
            "bread": {"consumable": true, "reward": [{"itemId": "energy", "count": 8}]}}})";
        shared["Items/clothes.json"] = R"({"clothes": {"DEFAULT": {"items": {}}}})";
        // The mill pays currency directly, while the bench is of the Crafting kind and draws from
        // a loot table: option "nails" leads to "nailsLoot" and so to the item "nail". Conditions
        // on starting a craft name the option, those on harvesting name the item.
        shared["Items/buildings.json"] = R"({"items": {
            "mill": {"price": [{"itemId": "currency", "count": 2}], "miningOptions": [{"miningId": "flour", "income": {"itemId": "currency", "count": 5}}]},
            "bench": {"roomObjectSubType": "Crafting", "miningOptions": [
                {"miningId": "nails", "lootTable": "nailsLoot"}, {"miningId": "screws", "lootTable": "screwsLoot"}]}}})";
        shared["io_loots.xml"] = R"(<LootTables>
            <LootTable id="nailsLoot"><loot items="nail"/></LootTable>
            <LootTable id="screwsLoot"><loot items="screw"/></LootTable></LootTables>)";
    }

    // Hands the manager a list as if the server had sent it. The user name in each entry decides
    // whose building it is; "p1" is the player.
    static void buildings(const std::string& list)
    {
        Core::rooms()->handle_getPrivateRoomObjects(
            getPrivateRoomObjectsMessage(element("rooms", "getPrivateRoomObjects", rt::Json::parse(list))));
    }
    // The quest is called "q" and is listed under "allQuests", so it counts as already opened by
    // the player. A test that passes its own progress has to list it there again.
    void open(const std::string& conditions, const std::string& saved = R"("allQuests": {"q": {}})")
    {
        playWith(quest("q", "", conditions), saved);
        // Drops what the login sent, so that questCommands() tells of the test's own actions.
        commands.clear();
    }
};

TEST_F(ConditionsTest, CountWhatThePlayerDoes)
{
    // Each row has a condition, the deed that meets it, and what is sent before the completion.
    // Kinds that keep their own progress send it first with saveCondition; for the others, such as
    // OwnItems, the list is empty.
    struct {
        const char* condition;
        std::function<void()> act;
        std::vector<std::string> sent;
    } const cases[] = {
        {"<Condition type='OwnItems' itemId='axe' count='2'/>", [] { Core::inventory()->setItemCount("axe", 2); }, {}},
        {"<Condition type='InteractObjectForLoot' itemId='axe' itemCount='2'/>",
         [] { Core::inventory()->setItemCount("axe", 5); },
         {}},
        {"<Condition type='Consumable' itemId='bread'/>",
         [] {
             // One bread has to be there before it can be used; using it is what meets the
             // condition.
             Core::inventory()->setItemCount("bread", 1);
             Core::interactions()->useConsumable("bread");
         },
         {}},
        {"<Condition type='InteractiveObject' objectId='oven'/>",
         [] {
             // The call with 0 is not enough by itself, as the next test shows; the one with 1
             // completes the condition.
             Core::interactions()->interacteWithObject("Vesk_Bakery", "oven", 0, "");
             Core::interactions()->interacteWithObject("Vesk_Bakery", "oven", 1, "");
         },
         {}},
        {"<Condition type='PlayMusic' musicUrl='waltz'/>", [] { manager().notifyMusicPlaying("Sound/waltz.mp3"); }, {}},
        {"<Condition type='ExploreArea' cellId='3x0'/>",
         [] { Core::rooms()->requestUncoverGloomedCell("p1", "Private", "3x0"); },
         {}},
        {"<Condition type='ExploreArea' cellId='ANY'/>",
         [] { Core::rooms()->requestUncoverGloomedCell("p1", "Private", "9x9"); },
         {}},
        {"<Condition type='BuyPrivateRoomItem' count='1'/>",
         [] { Core::store()->requestBuyItem("mill", 1); },
         {"saveCondition q 0 0 {\"totalBuilt\":1}"}},
        {"<Condition type='FinishBuilding' itemId='mill'/>",
         [] { Core::interactions()->finishBuildingPrivateRoomObject("m1", "mill", "Private"); },
         {}},
        {"<Condition type='MinePrivateRoomObject' objectType='mill'/>",
         [] { Core::interactions()->pickMiningReward("m1", "Private", 1, "mill", "flour"); },
         {"saveCondition q 0 0 {\"mineCount\":1}"}},
        {"<Condition type='StartMiningPrivateRoomObject' objectType='mill'/>",
         [] { Core::interactions()->minePrivateRoomObject("m1", "Private", "mill", "flour"); },
         {}},
        {"<Condition type='StartCraft' objectType='bench' craftingOptionId='nails'/>",
         [] { Core::interactions()->minePrivateRoomObject("b1", "Private", "bench", "nails"); },
         {"saveCondition q 0 0 {\"startedCrafts\":1}"}},
        {"<Condition type='HarvestCraftingItem' itemId='nail'/>",
         [] { Core::interactions()->pickMiningReward("b1", "Private", 1, "bench", "nails"); },
         {"saveCondition q 0 0 {\"craftedItems\":1}"}},
        {"<Condition type='VisitUniqNeighbours'/>",
         [] {
             // This kind saves the names of the neighbours, not a number, which is how it can tell
             // a new one from one visited before.
             GlobalEvents::dispatchEvent(
                 NeighbourVisitedEvent(NeighbourData(rt::Json::parse(R"({"username":"anna"})"))));
         },
         {"saveCondition q 0 0 {\"visitedNeighbours\":[\"anna\"]}"}},
        {"<Condition type='ProtectBuildings' count='1'/>",
         [] { GlobalEvents::dispatchEvent(NeighbourBuildingProtectedEvent(NeighbourData(), "mill")); },
         {"saveCondition q 0 0 {\"protectedBuildings\":1}"}},
    };
    for (const auto& [condition, act, sent] : cases) {
        SCOPED_TRACE(condition);
        open(condition);
        // Nothing may be met by merely opening the quest, or the deed would prove nothing. The
        // call also lets time pass, so late commands of the login would show up here.
        EXPECT_THAT(questCommands(), IsEmpty());
        act();
        // All rows end with the same two commands. For BuyPrivateRoomItem the full list is thus
        // saveCondition, conditionComplete, questComplete.
        std::vector<std::string> expected = sent;
        expected.insert(expected.end(), {"conditionComplete q 0 0", "questComplete q false"});
        EXPECT_EQ(questCommands(), expected);
        EXPECT_TRUE(record("q").isComplete());
        // The next row logs in again with other content and needs a fresh game for it.
        endRun();
    }
}

TEST_F(ConditionsTest, DontCountWhatIsNotMeant)
{
    // The line breaks make six goals of this, and each deed below just misses one of them.
    open("<Condition type='OwnItems' itemId='axe' count='2'/>\n"
         "<Condition type='InteractiveObject' objectId='oven'/>\n"
         "<Condition type='BuyPrivateRoomItem' buildingItemId='bench' count='1'/>\n"
         "<Condition type='MinePrivateRoomObject' objectType='mill'/>\n"
         "<Condition type='HarvestCraftingItem' itemId='nail'/>\n"
         "<Condition type='StartCraft' objectType='bench' craftingOptionId='nails'/>");
    Core::inventory()->setItemCount("axe", 1);
    Core::interactions()->interacteWithObject("Vesk_Bakery", "oven", 0, ""); // not the last step
    // Goal 2 asks for a bench, so neither a mill nor an axe from the same store counts.
    Core::store()->requestBuyItem("mill", 1);
    Core::store()->requestBuyItem("axe", 1);
    // The mill is the right object, but taking "upgrade" from it is no harvest for goal 3.
    Core::interactions()->pickMiningReward("m1", "Private", 1, "mill", "upgrade");
    // Screws come from the right bench but yield the item "screw", and goal 4 wants "nail".
    // Starting them misses goal 5 in the same way, by its option.
    Core::interactions()->pickMiningReward("b1", "Private", 1, "bench", "screws");
    Core::interactions()->minePrivateRoomObject("b1", "Private", "bench", "screws");
    // Saved progress would appear here too, so for the kinds that save it even a partial count is
    // ruled out.
    EXPECT_THAT(questCommands(), IsEmpty());
}

// Work on an object counts only for quests that the player has opened; harvests count before.
TEST_F(ConditionsTest, SomeWaitUntilTheQuestIsOpened)
{
    // No progress is passed, so the quest is available but not yet opened.
    playWith(quest("q", "",
                   "<Condition type='InteractiveObject' objectId='oven'/>\n"
                   "<Condition type='StartMiningPrivateRoomObject' objectType='mill'/>\n"
                   "<Condition type='MinePrivateRoomObject' objectType='mill'/>"));
    commands.clear();
    const auto play = [] {
        Core::interactions()->interacteWithObject("Vesk_Bakery", "oven", 1, "");
        Core::interactions()->minePrivateRoomObject("m1", "Private", "mill", "flour");
        Core::interactions()->pickMiningReward("m1", "Private", 1, "mill", "flour");
    };
    play();
    // Of the three deeds the harvest alone counted, which is goal 2.
    EXPECT_THAT(questCommands(), ElementsAre("saveCondition q 2 0 {\"mineCount\":1}", "conditionComplete q 2 0"));
    record("q").markAsActivatedQuest();
    play();
    // The same deeds now meet goals 0 and 1. The harvest happens again as well, but goal 2 is
    // complete and reports nothing more.
    EXPECT_THAT(questCommands(), ElementsAre("activateQuest q true", "conditionComplete q 0 0",
                                             "conditionComplete q 1 0", "questComplete q false"));
}

// The same building arrives each time that the player comes home.
TEST_F(ConditionsTest, BuildingsCountOnceHoweverOftenTheyArrive)
{
    open("<Condition type='HavePrivateRoomItem' buildingItemId='mill' count='2'/>");
    const std::string one = R"({"username": "p1", "id": "m1", "type": "mill", "visualExtraData": "1:1:n"})";
    const std::string two = R"({"username": "p1", "id": "m2", "type": "mill", "visualExtraData": "4:1:n"})";
    // Buildings are told apart by id: m1 arrives three times and stays one of two.
    for (int visit = 0; visit < 3; ++visit) buildings("[" + one + "]");
    EXPECT_EQ(condition("q").currentStep(), 1);
    EXPECT_THAT(questCommands(), IsEmpty());
    // The list repeats m1 and adds m2, which makes two and not five.
    buildings("[" + one + "," + two + "]");
    EXPECT_THAT(questCommands(), ElementsAre("conditionComplete q 0 0", "questComplete q false"));
}

TEST_F(ConditionsTest, BuildingsCountWhileTheyStand)
{
    // Goal 0 follows the number of mills that stand, up and down, until it is met; goal 1 waits
    // for a finished one.
    open("<Condition type='HavePrivateRoomItem' buildingItemId='mill' count='2'/>\n"
         "<Condition type='FinishBuilding' itemId='mill'/>");
    InteractionsManager& house = *Core::interactions();
    // Buying names no id; the building gets it when it is placed, and a mill has been bought and
    // placed before it is counted here.
    const auto buy = [&](const char* id) {
        Core::store()->requestBuyItem("mill", 1);
        house.addPrivateRoomObject(id, "Private", "mill", "1:1:e");
    };
    const auto store = [&](const char* id) { house.movePrivateRoomObjectToStorage(id, "Private", "mill"); };
    const std::string ofAnna = R"([{"username": "anna", "id": "x", "type": "mill", "currentLevel": 1}])";
    // Describes m2 as standing and finished. It is used twice, once while m2 is in storage and
    // once after it has been taken out.
    const std::string late = R"([{"username": "p1", "id": "m2", "type": "mill", "currentLevel": 1}])";
    // The rows run in order on the same house, each starting from what the one before left.
    // Selling the stored m1 must not count it off twice, so the number stays 0 and does not fall
    // below.
    const struct {
        const char* deed;
        std::function<void()> act;
        unsigned standing;
    } cases[] = {
        {"buy", [&] { buy("m1"); }, 1},
        {"store", [&] { store("m1"); }, 0},
        {"sell", [&] { house.sellPrivateRoomObject("m1", "Private", "mill"); }, 0},
        {"buy another", [&] { buy("m2"); }, 1},
        {"visit a neighbour", [&] { buildings(ofAnna); }, 1},
        {"put away", [&] { store("m2"); }, 0},
        {"news from before", [&] { buildings(late); }, 0},
        {"take out", [&] { house.addPrivateRoomObjectFromStorage("m2", "mill", "Private", "4:1:e"); }, 1},
    };
    // The expected number is how many of the player's mills stand after the deed. Anna's mill
    // leaves it at 1, and the late list leaves it at 0 because m2 is in storage by then.
    for (const auto& [deed, act, standing] : cases) {
        act();
        EXPECT_EQ(condition("q").currentStep(), standing) << deed;
    }
    // The number moved several times without a command, so this kind keeps no progress on the
    // server. Goal 1 is still open, although the list of a finished m2 has arrived once.
    EXPECT_THAT(questCommands(), IsEmpty());
    buildings(late); // it was finished when it was put away
    // The same list counts now that m2 stands again.
    EXPECT_THAT(questCommands(), ElementsAre("conditionComplete q 1 0"));
    // With m2 and m3 there are two at the same time, which meets goal 0 and ends the quest.
    buy("m3");
    EXPECT_THAT(questCommands(), ElementsAre("conditionComplete q 0 0", "questComplete q false"));
    // One mill is left, but what has been completed stays so.
    store("m3");
    EXPECT_TRUE(condition("q").isComplete());
}

TEST_F(ConditionsTest, WhatWasDoneDuringTheVisitCountsForTheQuestThatOpensThen)
{
    // While "first" is open, "next" is closed and reports nothing, yet the three deeds below have
    // to be remembered for it.
    playWith(quest("first", "", "<Condition type='OwnItems' itemId='axe'/>") +
             quest("next", "depends='first'",
                   "<Condition type='ExploreArea' cellId='3x0'/>\n"
                   "<Condition type='HavePrivateRoomItem' buildingItemId='mill'/>\n"
                   "<Condition type='FinishBuilding' itemId='mill'/>"));
    Core::rooms()->requestUncoverGloomedCell("p1", "Private", "3x0");
    Core::interactions()->addPrivateRoomObject("m1", "Private", "mill", "1:1:e");
    Core::interactions()->finishBuildingPrivateRoomObject("m1", "mill", "Private");
    // Throws away what was sent so far, so the list below begins with the axe.
    questCommands();
    Core::inventory()->setItemCount("axe", 1);
    // The axe ends "first", and "next" opens with all its goals met. The commands of "first" come
    // before those of the quest that depends on it.
    EXPECT_THAT(questCommands(),
                ElementsAre("conditionComplete first 0 0", "questComplete first false", "conditionComplete next 0 0",
                            "conditionComplete next 1 0", "conditionComplete next 2 0", "questComplete next false"));
}

TEST_F(ConditionsTest, GoOnWhereTheLastRunEnded)
{
    // The progress is JSON inside a JSON string, here 2 of 3 harvests. The other two entries name
    // a goal and a quest that the content does not have; they must not disturb the start, even
    // with text that is not JSON.
    open("<Condition type='MinePrivateRoomObject' objectType='mill' count='3'/>",
         R"("allQuests": {"q": {}}, "conditions": [
        {"questId": "q", "goalId": 0, "conditionId": 0, "isComplete": 0, "extraData": "{\"mineCount\":2}"},
        {"questId": "q", "goalId": 7, "conditionId": 0, "isComplete": 1, "extraData": "{}"},
        {"questId": "gone", "goalId": 0, "conditionId": 0, "isComplete": 1, "extraData": "not JSON"}])");
    EXPECT_EQ(condition("q").currentStep(), 2);
    Core::interactions()->pickMiningReward("m1", "Private", 1, "mill", "flour");
    // One harvest continues from 2, so 3 is saved and the condition is met.
    EXPECT_THAT(questCommands(), ElementsAre("saveCondition q 0 0 {\"mineCount\":3}", "conditionComplete q 0 0",
                                             "questComplete q false"));
}

// One harvest for three quests: seven commands, more than travel at once.
TEST_F(ConditionsTest, AllThatOneActionCountsReachesTheServerInOrder)
{
    // The three quests share one condition, so a single harvest counts for each.
    const std::string condition = "<Condition type='MinePrivateRoomObject' objectType='mill'/>";
    playWith(quest("a", "", condition) + quest("b", "", condition) + quest("c", "", condition));
    commands.clear();
    Core::interactions()->pickMiningReward("m1", "Private", 1, "mill", "flour");
    // Within a quest the progress goes before the completed condition, and the quests follow in
    // the order of the content. The three completions come after the last condition.
    EXPECT_THAT(questCommands(),
                ElementsAre("saveCondition a 0 0 {\"mineCount\":1}", "conditionComplete a 0 0",
                            "saveCondition b 0 0 {\"mineCount\":1}", "conditionComplete b 0 0",
                            "saveCondition c 0 0 {\"mineCount\":1}", "conditionComplete c 0 0", "questComplete a false",
                            "questComplete b false", "questComplete c false"));
}

TEST_F(ConditionsTest, GoalsAboutTheSameThingTakeTurns)
{
    // Both goals want the same oven and each brings its own state for it, but one state at a time
    // can be in force.
    const std::string goal =
        "<Condition type='InteractiveObject' objectId='oven'><States><State when='onActive'>"
        "<object/></State><State when='onFinished'><object steps='0'/></State></States></Condition>";
    open(goal + "\n" + goal);
    // A state's id is made of quest, goal, condition and moment. Goal 0 goes first, and once it is
    // met goal 1 takes over the oven.
    for (const char* state : {"q;0;0;onActive", "q;1;0;onActive"}) {
        EXPECT_EQ(record("q").getActiveContextualState("Vesk_Bakery", "oven")->stateModifierIdString, state);
        // The work is reported with the state it was done under, so it counts for the goal that
        // owns this state and not for both.
        Core::interactions()->interacteWithObject("Vesk_Bakery", "oven", 1, state);
    }
    EXPECT_THAT(questCommands(),
                ElementsAre("conditionComplete q 0 0", "conditionComplete q 1 0", "questComplete q false"));
    EXPECT_THAT(errors, IsEmpty());
}

TEST_F(ConditionsTest, WorkOnAnObjectWithoutTheQuestsStateStopsTheGame)
{
    open("<Condition type='InteractiveObject' objectId='oven'>"
         "<States><State when='onActive'><object steps='1'/></State></States></Condition>");
    // The cast to a reference throws if the condition is of another kind, so a wrong type ends the
    // test here.
    const auto& oven = dynamic_cast<const BaseSpecificObjectCondition&>(condition("q"));
    // Stops the test on a wrong id, before the state itself is used on the next line.
    ASSERT_EQ(oven.contextualStateHash(), "q;0;0;onActive");
    // The content sets just the steps; this attribute is added when the state is read.
    EXPECT_STREQ(oven.contextualState()->stateModifier.attribute("alwaysVisible").value(), "1");
    // The empty id does not match "q;0;0;onActive". The work is not counted and an error is
    // raised, where the test before passes the matching id and gets none.
    Core::interactions()->interacteWithObject("Vesk_Bakery", "oven", 1, "");
    EXPECT_FALSE(oven.isComplete());
    EXPECT_THAT(errors, testing::Contains("INCONSISTENT_STATE"));
}

TEST_F(ConditionsTest, ADialogueBelongsToAStep)
{
    // Steps are numbered from 1 in the content and from 0 in the call, so the dialogue of step 2
    // is found at index 1 and index 0 has none.
    open("<Condition type='InteractiveObject' objectId='oven'><DialogBox step='2' narrator='Oda'>Hallo</DialogBox>"
         "</Condition>");
    const auto& oven = dynamic_cast<const BaseSpecificObjectCondition&>(condition("q"));
    EXPECT_FALSE(oven.getConditionStepDialog(0));
    EXPECT_STREQ(oven.getConditionStepDialog(1).text().get(), "Hallo");
}
