/*
 * Checks stories against a small world: each test writes quests, and sometimes a bench or levels,
 * and compares the faults that checkStory and checkDeadEnds find. SetUp writes the rooms, items
 * and loot that the quests refer to. faultsOf replaces only the quests and reads the whole folder
 * again, so calls do not see each other's quests, but a bench from writeBench stays until it is
 * written again. Whatever a test changes must therefore be written before faultsOf.
 */
#include "worldpack/Content.h"
#include "worldpack/World.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <unistd.h>

using namespace worldpack;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

namespace {

// One room, a bench that makes rope of yarn, and whatever story a test tells about them.
class StoryTest : public testing::Test {
protected:
    void SetUp() override
    {
        mFolder = std::filesystem::temp_directory_path() / ("worldpack-story-" + std::to_string(getpid()));
        write("package/conf/conf.json",
              R"({"assetsLocation": "{server}/cdn/a/", "configurationLocation": "{server}/cdn/c/"})");
        // Things hang together here: nets give yarn, the bench turns yarn into rope, and coal,
        // which needs quest "b", lets the stove give a pearl. The bottle has no steps and is
        // hidden until a quest changes it, and Hill opens with "b". Many expected faults rest on
        // these links.
        write("content/Items/equipment.json", R"({"items": {
            "yarn": {}, "rope": {}, "pearl": {}, "coal": {"quest": "b", "price": [{"itemId": "currency", "count": 1}]}}})");
        write("content/Items/clothes.json", R"({"items": {}})");
        writeBench("");
        write("content/rooms/mapRooms.json", R"({"MapRooms": ["Harbour", "Hill"]})");
        write("content/rooms/depletables.xml", "<Depletables/>");
        write("content/rooms/rooms.xml", R"(<Rooms>
            <room name="Harbour" minLevel="2"><interactiveObjects>
              <object id="nets" steps="2" lootTable="nets"><costs><item id="energy" count="1"/></costs></object>
              <object id="bottle" steps="0" alwaysVisible="0"/>
              <object id="chest" steps="1" lootTable="nets"/>
              <object id="lost_bench" type="mining" visualType="bench"/>
              <object id="stove" steps="1" lootTable="pearls"><preconditions><condition itemId="coal" count="1"/></preconditions></object>
            </interactiveObjects></room>
            <room name="Hill" dependsQuest="b"><interactiveObjects><object id="tower" steps="1"/></interactiveObjects></room>
            </Rooms>)");
        write("content/io_loots.xml", R"(<LootTables>
            <LootTable id="nets"><loot items="yarn"/></LootTable><LootTable id="rope"><loot items="rope"/></LootTable>
            <LootTable id="pearls"><loot items="pearl"/></LootTable></LootTables>)");
    }
    void TearDown() override { std::filesystem::remove_all(mFolder); }

    void write(const std::string& file, const std::string& text)
    {
        ASSERT_TRUE(rt::replaceFile(mFolder / file, rt::asBytes(text)));
    }
    // With more attributes than it always has.
    void writeBench(const std::string& attributes)
    {
        // The attributes are put before "price" as they are, so they must be empty or end with a
        // comma.
        write("content/Items/buildings.json", R"({"items": {"bench": {)" + attributes + R"(
            "price": [{"itemId": "currency", "count": 5}], "upgrades": [[]],
            "miningOptions": [{"miningId": "rope", "lootTable": "rope", "recipePrice": [{"itemId": "yarn", "count": 1}]}]}}})");
    }
    static std::string quest(const std::string& id, const std::string& depends, const std::string& room,
                             const std::string& condition)
    {
        // Level 2 is also what Harbour asks for. The tests of the bench's level and of experience
        // count on this number.
        return "<Quest id='" + id + "' depends='" + depends + "' minLevel='2'><Goals><Goal roomName='" + room + "'>" +
               condition + "</Goal></Goals></Quest>";
    }
    std::vector<std::string> faultsOf(const std::string& quests)
    {
        write("content/quests.xml", "<Quests>" + quests + "</Quests>");
        Findings findings;
        const World world(mFolder);
        // Findings are shared by loading and both checks, so faults appear in the order of these
        // steps.
        const Content content(world, findings);
        checkStory(content, findings);
        checkDeadEnds(content, findings);
        std::vector<std::string> faults = findings.faults();
        // Faults about the item files themselves are dropped, so that tests can list exactly the
        // faults of the story.
        std::erase_if(faults, [](const std::string& fault) { return fault.starts_with("Items/"); });
        return faults;
    }

    rt::Path mFolder;
};

// The nets can be worked on from the start, so a goal with this condition is one that anybody can
// complete.
const std::string WORK_ON_NETS = "<Condition type='InteractiveObject' objectId='nets'/>";

} // namespace

TEST_F(StoryTest, OneQuestMakesTheNextPossible)
{
    const std::string rope =
        quest("a", "", "Home", "<Condition type='HarvestCraftingItem' itemId='rope' objectType='bench'/>");
    const std::string reveal = quest("b", "a", "Harbour",
                                     "<Condition type='InteractiveObject' objectId='bottle'><States>"
                                     "<State when='onActive'><object steps='1'/></State></States></Condition>");
    const std::string pearl = quest("c", "b", "", "<Condition type='OwnItems' itemId='pearl'/>");
    const std::string tower = quest("d", "b", "Hill", "<Condition type='InteractiveObject' objectId='tower'/>");
    // The quests are given in reverse, so the order must come from "depends". Rope needs only yarn
    // and the bench; "b" then unlocks coal for the pearl and the room for the tower.
    EXPECT_THAT(faultsOf(tower + pearl + reveal + rope), IsEmpty());
}

TEST_F(StoryTest, WhatNobodyCanCompleteIsNamed)
{
    struct Case {
        const char *room, *condition, *fault;
    };
    // Each condition stands in a lone quest "a", so nothing that waits for "b" ever opens. The
    // bench offers only "rope", which is why "lace" can't be crafted.
    const Case cases[] = {
        {"Harbour", "<Condition type='InteractiveObject' objectId='bottle'/>", "InteractiveObject"}, // hidden
        {"Harbour", "<Condition type='InteractiveObject' objectId='stove'/>", "InteractiveObject"},  // no coal yet
        {"Hill", "<Condition type='InteractiveObject' objectId='tower'/>", "InteractiveObject"},     // closed
        {"", "<Condition type='OwnItems' itemId='pearl'/>", "OwnItems"},
        {"Home", "<Condition type='StartCraft' objectType='bench' craftingOptionId='lace'/>", "StartCraft"},
        {"", "<Condition type='HaveNeighbours' count='1'/>", "HaveNeighbours"},
    };
    for (const Case& test : cases)
        EXPECT_THAT(faultsOf(quest("a", "", test.room, test.condition)),
                    ElementsAre(HasSubstr(std::string("a: can't be completed: \"") + test.fault)));
}

TEST_F(StoryTest, QuestsComeInAnOrder)
{
    // Each quest of the circle is named twice: once for depending on itself, and once for what it
    // waits for.
    EXPECT_THAT(faultsOf(quest("a", "b", "Harbour", WORK_ON_NETS) + quest("b", "a", "Harbour", WORK_ON_NETS)),
                ElementsAre(HasSubstr("a: depends on itself"), HasSubstr("b: depends on itself"),
                            HasSubstr("a: waits for \"b\""), HasSubstr("b: waits for \"a\"")));
    const std::string change = "<Condition type='InteractiveObject' objectId='nets'><States>"
                               "<State when='onActive'><object steps='1'/></State></States></Condition>";
    // Two quests may change the same object when each does so within its own goal.
    EXPECT_THAT(faultsOf(quest("a", "", "Harbour", change) + quest("b", "", "Harbour", change)), IsEmpty());
    const std::string forAsLongAsItLasts =
        "<Quest id='c'><States><State when='onActive' roomName='Harbour' objectId='nets'>"
        "<object steps='1'/></State></States></Quest>";
    // Here the state belongs to the quest and not to a goal. Neither quest waits for the other, so
    // both can be open at once.
    EXPECT_THAT(faultsOf(quest("a", "", "Harbour", change) + forAsLongAsItLasts),
                ElementsAre(HasSubstr("c: changes \"nets\" while \"a\" may need it")));
    // Now "a" opens only after "c" is complete, and the two changes can't meet.
    EXPECT_THAT(faultsOf(quest("a", "c", "Harbour", change) + forAsLongAsItLasts), IsEmpty());
}

TEST_F(StoryTest, AQuestFindsThingsAsOthersLeaveThem)
{
    const auto about = [](const std::string& thing, const std::string& states) {
        return "<Condition type='InteractiveObject' objectId='" + thing + "'><States>" + states +
               "</States></Condition>";
    };
    const std::string wanted = "<State when='onActive'><object steps='1'/></State>";
    // Zero steps are left behind, so a later quest finds nothing to do at the nets unless it sets
    // steps of its own, as the second case does.
    const std::string usedUp = wanted + "<State when='onFinished'><object steps='0'/></State>";
    // Unlike usedUp, this leaves a step and keeps the bottle visible, so the next quest needs no
    // state.
    const std::string opened = wanted + "<State when='onFinished'><object steps='1' alwaysVisible='1'/></State>";
    const struct {
        std::string first, then, fault; // no fault: fine
    } cases[] = {
        {about("nets", usedUp), about("nets", ""),
         "b: can't be completed: \"InteractiveObject\" of \"\" once \"a\" is complete"},
        {about("nets", usedUp), about("nets", wanted), ""},
        {about("bottle", opened), about("bottle", ""), ""},
        {WORK_ON_NETS, about("chest", ""), "b: \"chest\" can be done before the quest"},
        {WORK_ON_NETS, about("chest", wanted), ""},
    };
    for (const auto& [first, then, fault] : cases) {
        const auto faults = faultsOf(quest("a", "", "Harbour", first) + quest("b", "a", "Harbour", then));
        if (fault.empty())
            EXPECT_THAT(faults, IsEmpty()) << then;
        else
            EXPECT_THAT(faults, ElementsAre(HasSubstr(fault))) << then;
    }
}

TEST_F(StoryTest, NoBuildingLeadsIntoADeadEnd)
{
    const std::string buy = "<Condition type='BuyPrivateRoomItem' buildingItemId='bench' count='1'/>";
    const std::string have = "<Condition type='HavePrivateRoomItem' buildingItemId='bench'/>";
    const std::string rope = "<Condition type='OwnItems' itemId='rope'/>";
    const std::string find =
        "<Condition type='ExploreArea' cellId='ANY'/><Condition type='FinishBuilding' "
        "itemId='bench'/><Condition type='StartCraft' objectType='bench' craftingOptionId='rope'/>";
    // The faults show what the attributes do: without isItemSellable the shop doesn't offer the
    // bench, and without isItemReturnable the player can't sell it. A dead end needs both a way to
    // lose the bench and no way to buy it at level 2. So level 3 alone is a fault, and level 3
    // with isItemReturnable false is none.
    const struct {
        std::string bench, condition, fault; // no fault: fine
    } cases[] = {
        {R"("roomCaps": [1],)", buy, "which who has it already can't do"},
        {"", buy, ""},
        {R"("roomCaps": [1],)", "<Condition type='HavePrivateRoomItem' buildingItemId='bench' count='2'/>",
         "wants more of \"bench\" than anybody may have"},
        {R"("level": 3,)", have, "can be sold before but not bought again"}, // the quest opens at level 2
        {R"("level": 3,)", rope, "can be sold before but not bought again"},
        {R"("isItemSellable": false,)", have, "can be sold before but not bought again"},
        {R"("level": 3, "isItemReturnable": false,)", have, ""},
        {R"("level": 2,)", have, ""},
        {"", find, "would be met by a \"bench\" from the shop"},
        {R"("quest": "a", "isItemReturnable": false,)", find, ""},
    };
    for (const auto& [bench, condition, fault] : cases) {
        // Must come before faultsOf, which reads the file.
        writeBench(bench);
        const auto faults = faultsOf(quest("a", "", "Home", condition));
        if (fault.empty())
            EXPECT_THAT(faults, IsEmpty()) << bench << condition;
        else
            EXPECT_THAT(faults, ElementsAre(HasSubstr(fault))) << bench << condition;
    }
}

TEST_F(StoryTest, NoQuestAboutFogEndsByItself)
{
    writeBench(R"("quest": "a", "isItemReturnable": false,)");
    const std::string explore = "<Condition type='ExploreArea' cellId='ANY'/>";
    // Each of these may be met already before the last area is explored, so none keeps the quest
    // open. The empty one stands for exploring alone.
    for (const char* early : {"", "<Condition type='FinishBuilding' itemId='bench'/>",
                              "<Condition type='HavePrivateRoomItem' buildingItemId='bench'/>",
                              "<Condition type='OwnItems' itemId='rope'/>"})
        EXPECT_THAT(faultsOf(quest("a", "", "Harbour", explore + early)),
                    ElementsAre(HasSubstr("a: would end by itself")))
            << early;
    // Work that has to be done while the quest is open keeps it from ending. The second entry is
    // made a std::string because both entries of the list need one type.
    for (const std::string& deed :
         {WORK_ON_NETS, std::string("<Condition type='MinePrivateRoomObject' objectType='bench'/>")})
        EXPECT_THAT(faultsOf(quest("a", "", "Harbour", explore + deed)), IsEmpty()) << deed;
}

TEST_F(StoryTest, TheStoryGoesOnAtTheLevelThatItBrings)
{
    // Level 2 begins at 7 points. Quest "a" brings 3 steps of 2 points, which is 6, so a reward of
    // 1 is just enough for "b" to open and a reward of 0 is not.
    write("content/userlevel.json", R"({"levels": [{"XP": 0}, {"XP": 7}, {"XP": 20}]})");
    const auto storyThatBrings = [](const std::string& xp) {
        const std::string work = "<Condition type='InteractiveObject' objectId='nets'><States><State when='onActive'>"
                                 "<object steps='3' xp='2'/></State></States></Condition>";
        // Written out and not made with quest(), which has no place for rewards and would ask for
        // level 2 here too.
        return "<Quest id='a'><Goals><Goal roomName='Harbour'>" + work +
               "</Goal></Goals><Rewards><Reward item='XP' count='" + xp + "'/></Rewards></Quest>" +
               quest("b", "a", "Harbour", WORK_ON_NETS);
    };
    const auto opensTooLate =
        HasSubstr("b: opens at level 2, for which the quests before it bring too little experience: 6");
    // Contains lets other faults stand beside this one; only whether "b" opens in time is tested.
    EXPECT_THAT(faultsOf(storyThatBrings("0")), testing::Contains(opensTooLate));
    EXPECT_THAT(faultsOf(storyThatBrings("1")), testing::Not(testing::Contains(HasSubstr("b: opens"))));
}
