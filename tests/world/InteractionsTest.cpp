/*
 * Plays a logged-in user's actions through the interactions manager and compares three traces of
 * each: item counts, which change at once, events, which are collected in heard, and commands,
 * which leave only when the clock runs. Each test calls begin first, since that logs in with the
 * given items and starts the listening. After that, requests moves the clock and takes the
 * commands sent so far, so two calls in a row never report the same command twice. The last test
 * goes the other way and feeds server answers in.
 */
#include "WorldFixture.h"
#include "game/Backend/Interactions/Events/FinishBuildingEvent.h"
#include "game/Backend/Interactions/Events/InteractionsEvents.h"
#include "game/Backend/Interactions/Events/ItemConsumedEvent.h"
#include "game/Backend/Interactions/Events/SpeedUpEvent.h"
#include "game/Backend/Interactions/Events/StartCraftingOperationEvent.h"
#include "game/Backend/Interactions/InteractionsManager.h"
#include "game/Backend/ItemsStorage/ItemsStorage.h"
#include "game/Backend/ItemsStorage/PrivateRoomItemsStorage.h"
#include "game/Backend/PHPLayer.h"
#include "game/Backend/Rooms/PHP/WorldObjectsPHP.h"

using namespace game;
using testing::ElementsAre;
using testing::IsEmpty;

class InteractionsTest : public WorldTest {
protected:
    InteractionsTest()
    {
        // The item files are put in place here so that they exist before begin logs in. Bread and
        // cake are both consumable, but only bread has a reward; the axe is neither consumable nor
        // rewarding.
        shared["Items/equipment.json"] = R"({"items": {
            "axe": {}, "bread": {"consumable": true, "reward": [{"itemId": "energy", "count": 8}]}, "cake": {"consumable": true}}})";
        // The mill yields income without a recipe, while the bench asks for 2 stone and 1 wood and
        // has no income. The craft and harvest tests take their figures from these entries.
        shared["Items/buildings.json"] = R"({"items": {
            "mill": {"miningOptions": [{"miningId": "1", "income": {"itemId": "currency", "count": 5}}]},
            "bench": {"roomObjectSubType": "Crafting", "harvestEnergyCost": 0, "miningOptions": [{"miningId": "nails",
                "recipePrice": [{"itemId": "stone", "count": 2}, {"itemId": "wood", "count": 1}]}]},
            "statue": {"isItemSellable": false}}})";
    }

    void begin(const std::string& counts)
    {
        login(counts);
        // An event that is not named in this list never shows up in heard, so a new event type has
        // to be added here before a test can expect it or rule it out.
        hear(&game(), {InteractionsEvents::ON_START_INTERACTION,
                       InteractionsEvents::INTERACTION_EVENT_COMPLETE_INTERNAL, InteractionsEvents::LOOT_EVENT,
                       InteractionsEvents::SPEED_UP_EVENT, InteractionsEvents::ADD_PRIVATE_ROOM_OBJECT,
                       FinishBuildingEvent::FINISH_BUILDING, InteractionsEvents::PICK_MINE_REWARD_PRIVATE_ROOM_OBJECT,
                       InteractionsEvents::START_MINING_OPERATION_PRIVATE_ROOM_OBJECT,
                       StartCraftingOperationEvent::ON_START_CRAFTING_OPERATION, ItemConsumedEvent::ON_ITEM_CONSUMED});
    }
    static InteractionsManager& game() { return *Core::interactions(); }

    // What reached the server since the last time, as "request objectId extraData1 extraData2".
    std::vector<std::string> requests()
    {
        // Commands wait for the clock before they are sent; without this the list would still lack
        // the newest ones.
        run(200);
        std::vector<std::string> result;
        // The exchange leaves commands empty for the next call. Code that wants to look at a raw
        // command, such as its orderId, must do so before calling requests.
        for (const std::string& command : std::exchange(commands, {}))
            if (command.starts_with("interactions.php"))
                result.push_back(field(command, "request") + " " + field(command, "objectId") + " " +
                                 field(command, "extraData1") + " " + field(command, "extraData2"));
        return result;
    }
};

TEST_F(InteractionsTest, AStepIsPaidAtOnceAndTheLastOneSaysSo)
{
    begin(R"({"energy": 20, "wood": 5, "axe": 1, "XP": 0})");
    commands.clear();
    EXPECT_TRUE(game().interacteWithObject("Vesk_Bakery", "oven", 0, ""));
    // The first step takes 3 energy and 2 wood and gives 4 XP at once, before any answer. The axe
    // is needed but not used up.
    EXPECT_EQ(count("energy"), 17);
    EXPECT_EQ(count("wood"), 3);
    EXPECT_EQ(count("axe"), 1);
    EXPECT_EQ(count("XP"), 4);
    EXPECT_THAT(heard, ElementsAre("ON_START_INTERACTION"));
    // The two spaces enclose an empty extraData1: no quest text was given. The trailing 0 says
    // that this was not the last step.
    EXPECT_THAT(requests(), ElementsAre("interact oven  0"));

    game().interacteWithObject("Vesk_Bakery", "oven", 1, "q1;0;1;onActive");
    // Wood was paid with the first step and is not taken again for the second one, which completes
    // the oven.
    EXPECT_EQ(count("wood"), 3);
    EXPECT_THAT(heard,
                ElementsAre("ON_START_INTERACTION", "ON_START_INTERACTION", "INTERACTION_EVENT_COMPLETE_INTERNAL"));
    EXPECT_THAT(requests(), ElementsAre("interact oven q1;0;1;onActive 1"));

    heard.clear();
    game().interacteWithObject("Vesk_Bakery", "oven", 0, "", "neighbour"); // somebody helps
    // Three steps have cost 20 - 14 = 6 energy, two payments of 3, so one of them was free. XP has
    // grown with each of the three, 3 * 4 = 12. Helping leaves none of the listened events behind.
    EXPECT_EQ(count("energy"), 14);
    EXPECT_EQ(count("XP"), 12);
    EXPECT_THAT(heard, IsEmpty());

    // An unknown object and an unknown room are both answered with false instead of an error.
    EXPECT_FALSE(game().interacteWithObject("Vesk_Bakery", "nothing", 0, ""));
    EXPECT_FALSE(game().completeInteracteWithObject("Nowhere", "oven", 0, ""));
}

TEST_F(InteractionsTest, WhatListenersSendTravelsWithTheStep)
{
    begin(R"({"energy": 20, "wood": 5, "axe": 1})");
    // The listener sends a request of its own while the step is still being handled. Both must end
    // up in one transaction, where the inner request is packed in Base64 in field B.
    game().listen(InteractionsEvents::ON_START_INTERACTION, &owner,
                  [](rt::Event&) { PHPLayer::fetchUrl(WorldObjectsPHP::buildGetHideoutObjectsUrl("p1", "Private")); });
    commands.clear();
    game().interacteWithObject("Vesk_Bakery", "oven", 0, "");
    run(200);
    ASSERT_EQ(commands.size(), 1u);
    EXPECT_THAT(commands[0], testing::StartsWith("transaction.php"));
    EXPECT_THAT(rt::asText(rt::base64Decode(field(commands[0], "B"))), testing::HasSubstr("getHideoutObjects"));
}

TEST_F(InteractionsTest, HarvestsGrowWithTheLevelAndCostEnergy)
{
    begin(R"({"energy": 20, "currency": 0})");
    // Incomes fit 5 * (level + 1) / 2 with the fraction cut: level 2 gives 7.5, paid as 7, and
    // level 0 gives 2.5, paid as 2. A friend's harvest has the same income but costs no energy,
    // and an upgrade brings no coins.
    const struct {
        int level;
        double income, energy;
        const char *operation, *helper;
    } cases[] = {{0, 2, 0, "1", ""},  {1, 5, 1, "1", ""},       {2, 7, 1, "1", ""},
                 {3, 10, 1, "1", ""}, {1, 5, 0, "1", "friend"}, {1, 0, 0, "upgrade", ""}};
    for (const auto& [level, income, energy, operation, helper] : cases) {
        // Counts run on from case to case, so each case is measured against the values just before
        // it.
        const double coins = count("currency"), strength = count("energy");
        game().pickMiningReward("h1", "Private", level, "mill", operation, helper);
        EXPECT_EQ(count("currency") - coins, income) << level << operation;
        EXPECT_EQ(strength - count("energy"), energy) << level << operation;
    }
    // One request goes out for each case, also for the upgrade that pays nothing.
    EXPECT_EQ(requests().size(), std::size(cases));
    game().pickMiningReward("h1", "Private", 1, "mill", "gold"); // it makes no such thing
    EXPECT_THAT(requests(), IsEmpty());
}

TEST_F(InteractionsTest, ACraftTakesItsIngredientsOrStopsTheGame)
{
    begin(R"({"stone": 5, "wood": 1})");
    commands.clear();
    // Only the first two calls are possible. The bench has no gold and the axe has no production,
    // and both are passed over without a request, a payment or an error.
    game().minePrivateRoomObject("h1", "Private", "bench", "nails");
    game().minePrivateRoomObject("h2", "Private", "mill", "1");
    game().minePrivateRoomObject("h1", "Private", "bench", "gold");
    game().minePrivateRoomObject("h1", "Private", "axe", "nails");
    // One batch of nails has taken 2 of 5 stone and the single wood, which sets up the shortage
    // below.
    EXPECT_EQ(count("stone"), 3);
    EXPECT_THAT(requests(), ElementsAre("mine h1 nails bench", "mine h2 1 mill"));
    // The kind of building decides the event: the bench starts a craft, the mill a mining
    // operation.
    EXPECT_THAT(heard, ElementsAre("ON_START_CRAFTING_OPERATION", "START_MINING_OPERATION_PRIVATE_ROOM_OBJECT"));
    EXPECT_THAT(errors, IsEmpty());

    // A craft that cannot be paid is treated as a broken state: the error is raised and nothing is
    // sent.
    game().minePrivateRoomObject("h1", "Private", "bench", "nails"); // no wood left
    EXPECT_THAT(errors, ElementsAre("INCONSISTENT_STATE"));
    EXPECT_THAT(requests(), IsEmpty());
}

TEST_F(InteractionsTest, EveryBuildingOperationReachesTheServer)
{
    begin("{}");
    Core::itemsStorage()->addItemToStorage("statue");
    commands.clear();
    // Placing the statue takes it out of the items storage at once. Room, type and position do not
    // come in the same order in the methods below, and as they are all texts the compiler will not
    // notice a swap.
    game().addPrivateRoomObject("s1", "Private", "statue", "1:2:e");
    EXPECT_EQ(Core::itemsStorage()->getItemCount("statue"), 0u);
    run(100);
    // An object placed without an order sends the word null, not an empty field.
    EXPECT_EQ(field(commands.at(0), "orderId"), "null");
    game().finishBuildingPrivateRoomObject("s1", "statue", "Private");
    game().movePrivateRoomObject("s1", "Private", "3:4:s");
    game().movePrivateRoomObjectToStorage("s1", "Private", "statue");
    // The storage is asked by type and gives back the id of the stored object, so the same s1 can
    // be placed again.
    EXPECT_EQ(Core::privateRoomItemsStorage()->removeItem("statue"), "s1");
    game().addPrivateRoomObjectFromStorage("s1", "statue", "Private", "5:6:e");
    game().speedupPrivateRoomObject("s1", "Private", 3);
    // Plus, slash, equals and ampersand have meaning in a URL, so they must be encoded to arrive
    // unchanged.
    game().speedupPrivateRoomObjectWithVideo("s1", "Private", "a+b/c=&d");
    game().sellPrivateRoomObject("s1", "Private", "statue");
    EXPECT_THAT(requests(), ElementsAre("add s1 1:2:e statue", "upgrade s1  ", "move s1 3:4:s ", "moveToStorage s1  ",
                                        "addFromStorage s1 5:6:e statue", "speedUp s1  ", "videoSpeedUp s1 a+b/c=&d ",
                                        "sell s1 statue "));
    EXPECT_THAT(heard, ElementsAre("ADD_PRIVATE_ROOM_OBJECT", "FINISH_BUILDING"));
}

TEST_F(InteractionsTest, OnlyWhatIsOwnedAndMeantForItIsConsumed)
{
    begin(R"({"bread": 1, "cake": 1, "axe": 1, "energy": 10})");
    // The first bread adds 8 energy, 10 to 18. The second call fails because none is left, and the
    // axe fails although it is owned; neither failure raises an event or sends a command.
    EXPECT_TRUE(game().useConsumable("bread"));
    EXPECT_FALSE(game().useConsumable("bread"));
    EXPECT_FALSE(game().useConsumable("axe"));
    EXPECT_TRUE(game().useConsumable("cake"));
    EXPECT_EQ(count("energy"), 18);
    EXPECT_EQ(count("cake"), 0);
    EXPECT_THAT(heard, ElementsAre("ON_ITEM_CONSUMED", "ON_ITEM_CONSUMED"));
    run(200);
    EXPECT_THAT(sent("consumables.php", "itemId"), ElementsAre("bread", "cake"));
}

TEST_F(InteractionsTest, AnswersBringLootAndFinishedProductions)
{
    begin("{}");
    const rt::Json loot = rt::Json::parse(R"({"lootList": [{"lootId": "wood", "lootCount": 2}], "objectId": "oven"})");
    const rt::Json price = rt::Json::parse(R"({"objectId": "h1", "price": 12.9})");
    // One reply carries each answer twice, once accepted and once refused, so a single request is
    // enough to test both ways.
    replies["interactions.php"] =
        rt::Json::array(
            {element("interactions", "loot", loot), element("interactions", "loot", loot, "ERROR_NOT_ALLOWED"),
             element("interactions", "speedUp", price), element("interactions", "speedUp", price, "ERROR_NOT_ALLOWED")})
            .dump();
    std::vector<std::pair<int, bool>> spedUp;
    game().listen(InteractionsEvents::SPEED_UP_EVENT, &owner, [&](rt::Event& event) {
        const auto& answer = dynamic_cast<SpeedUpEvent&>(event);
        spedUp.emplace_back(answer.price(), answer.valid());
    });
    game().speedupPrivateRoomObject("h1", "Private", 12);
    run(200);
    // Wood is 2 and not 4: refused loot is neither added nor announced. A refused speed-up is
    // still announced, but as not valid, and 12.9 has become 12 in both pairs.
    EXPECT_EQ(count("wood"), 2);
    EXPECT_THAT(heard, ElementsAre("LOOT_EVENT", "SPEED_UP_EVENT", "SPEED_UP_EVENT"));
    EXPECT_THAT(spedUp, ElementsAre(testing::Pair(12, true), testing::Pair(12, false)));
}
