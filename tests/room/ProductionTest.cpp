/*
 * Checks what a building is doing, judged from its level, its operation and the clock, and where a
 * player stands beside it. A Production holds no state of its own making: it is given a level and
 * an operation with the seconds left, and its state, energy and picture follow as the stepped
 * clock advances. Surroundings is plain geometry and needs no clock.
 */
#include "game/Components/RoomManagementComp/Buildings/Production.h"
#include "game/Backend/Items/Data/ItemBuilding.h"
#include "game/Components/RoomManagementComp/Buildings/Surroundings.h"
#include "runtime/loop/Clock.h"

#include <gmock/gmock.h>

using namespace game;

class ProductionTest : public testing::Test {
protected:
    // One upgrade that asks for 4 wood, and an operation of 100 seconds, against which progress is
    // measured.
    ItemBuilding market{"market", rt::Json::parse(R"({"upgrades": [[{"itemId": "wood", "count": 4}]],
        "harvestEnergyCost": 2, "miningOptions": [{"miningId": "sales", "miningTime": {"seconds": 100}}]})")};
    ItemBuilding tub{"tub", rt::Json::parse(R"({"upgrades": [[]]})")};
    rt::SteppedClock clock;
};

TEST_F(ProductionTest, WhatABuildingIsAtFollowsFromItsRecordAndTheClock)
{
    using enum Production::State;
    const struct {
        const ItemBuilding& item;
        int level;
        const char* operation;
        int secondsLeft, secondsLater;
        Production::State state;
    } cases[] = {
        {market, 0, "", 0, 0, STATE_WAITING_FOR_FINISH},
        {market, 1, "", 0, 0, STATE_IDLE},
        {market, 1, "sales", 0, 0, STATE_WAITING_FOR_PICK},
        {market, 1, "sales", 90, 0, STATE_OPERATION_IN_PROGRESS},
        {market, 1, "sales", 90, 89, STATE_OPERATION_IN_PROGRESS},
        {market, 1, "sales", 90, 90, STATE_WAITING_FOR_PICK},
        {tub, 0, "", 0, 0, STATE_IDLE}, // needs nothing to be finished
    };
    for (const auto& [item, level, operation, secondsLeft, secondsLater, state] : cases) {
        Production production(item, clock);
        production.setLevel(level);
        production.begin(operation, secondsLeft);
        // The clock is shared by all cases and runs on from one to the next, so the seconds must
        // count from begin() and not from the clock's start.
        clock.advance(secondsLater * 1000.0);
        EXPECT_EQ(production.state(), state) << operation << level << " after " << secondsLater;
        EXPECT_EQ(production.secondsLeft(), secondsLeft - secondsLater);
    }
}

TEST_F(ProductionTest, OnlyAHarvestOfAFinishedBuildingTakesEnergy)
{
    Production production(market, clock);
    production.setLevel(1);
    EXPECT_EQ(production.harvestEnergy(), 0);
    production.begin("sales", 10);
    // Energy is taken only once the operation has run out, not while it runs, and no longer after
    // clear().
    EXPECT_EQ(production.harvestEnergy(), 0);
    clock.advance(10'000);
    EXPECT_EQ(production.harvestEnergy(), 2);
    production.clear();
    EXPECT_EQ(production.harvestEnergy(), 0);
}

TEST_F(ProductionTest, ThePictureShowsHowFarItIs)
{
    const std::vector<std::string> labels{"progress_0", "progress_50", "progress_100"};
    Production production(market, clock);
    production.setLevel(1);
    // -1 means that no operation is under way; the picture is then still the first one.
    EXPECT_EQ(production.percentage(), -1);
    EXPECT_EQ(production.pictureIndex(labels), 0);
    production.begin("sales", 50); // of 100
    EXPECT_DOUBLE_EQ(production.percentage(), 0.5);
    // Exactly at 50% the first picture still shows; a second later, at 51%, it is the second one.
    EXPECT_EQ(production.pictureIndex(labels), 0);
    clock.advance(1000);
    EXPECT_EQ(production.pictureIndex(labels), 1);
    // 51% lies between the two labels, and the lower one is taken rather than the nearer.
    EXPECT_EQ(production.pictureIndex({"progress_0", "progress_100"}), 0);
    clock.advance(49'000);
    EXPECT_EQ(production.pictureIndex(labels), 2);
    // Without labels there is no picture to point to.
    EXPECT_EQ(production.pictureIndex({}), -1);
}

TEST(SurroundingsTest, APlayerBesideABuildingFacesIt)
{
    // The building covers x 4 to 5 and y 6 to 8, so its southern neighbours have y = 9 and its
    // eastern ones x = 6.
    const Surroundings around({4, 6}, 2, 3);
    EXPECT_THAT(around.side("s").tiles, testing::ElementsAre(rt::Point{4, 9}, rt::Point{5, 9}));
    EXPECT_THAT(around.side("e").tiles, testing::ElementsAre(rt::Point{6, 6}, rt::Point{6, 7}, rt::Point{6, 8}));
    EXPECT_STREQ(around.sideOf({3, 7})->dir, "w");
    EXPECT_STREQ(around.sideOf({5, 5})->animation, "_LEFT_DOWN"); // north of it
    EXPECT_EQ(around.sideOf({3, 5}), nullptr);                    // at its corner
}
