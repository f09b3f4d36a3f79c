/*
 * Checks the counting of work steps on an object, the picture that shows their progress, and the
 * search for a cost that can't be paid. A Steps object is given its total by beginAnew(); after
 * that askForOne() reserves a step and perform() carries one out, and isUpToDate() holds when
 * nothing reserved is still waiting. The tests play these calls in the orders that a running game
 * can produce.
 */
#include "game/Components/RoomManagementComp/Objects/Steps.h"

#include <gtest/gtest.h>

using namespace game;

TEST(StepsTest, NoMoreAreAskedForThanThereAre)
{
    Steps steps;
    steps.beginAnew(2);
    EXPECT_TRUE(steps.askForOne());
    EXPECT_TRUE(steps.askForOne());
    EXPECT_FALSE(steps.askForOne());
    steps.perform();
    EXPECT_FALSE(steps.isLast());
    EXPECT_FALSE(steps.isUpToDate());
    // One of the two reserved steps is done; giving back the other frees it to be asked for again.
    steps.takeBackOne();
    EXPECT_TRUE(steps.isUpToDate());
    EXPECT_TRUE(steps.askForOne());
    steps.perform();
    EXPECT_TRUE(steps.isLast());
}

TEST(StepsTest, StepsThatAreSkippedLeaveNothingToDo)
{
    Steps steps;
    steps.beginAnew(3);
    steps.askForOne();
    steps.askForOne();
    steps.skip();
    EXPECT_TRUE(steps.isUpToDate());
    EXPECT_EQ(steps.done(), 2);
}

TEST(StepsTest, OneThatStillWaitsWhenTheObjectBeginsAnewIsNotLeftOver)
{
    Steps steps;
    steps.beginAnew(3);
    steps.askForOne();
    steps.beginAnew(3);
    // The step reserved before the second beginAnew() arrives late and must not leave the counts
    // apart.
    steps.perform();
    EXPECT_TRUE(steps.isUpToDate());
}

TEST(StepsTest, ThePictureChangesAfterEachThird)
{
    const std::vector<std::string> labels{"progress_0", "progress_33", "progress_66"};
    const struct {
        int total, done, index;
    } cases[] = {{4, 0, 0}, {4, 1, 0}, {4, 2, 1}, {4, 3, 2}, {3, 1, 1}, {3, 2, 2}, {0, 0, 0}};
    // 2 of 4 is 50 %, past 33 but short of 66, so index 1. With fewer labels the index stops at
    // the last one, and with none it is -1.
    for (const auto& [total, done, index] : cases) {
        Steps steps;
        steps.beginAnew(total);
        steps.restore(done);
        EXPECT_EQ(steps.pictureIndex(labels), index) << done << " of " << total;
        EXPECT_EQ(steps.pictureIndex({"progress_0", "progress_33"}), std::min(index, 1)) << done << " of " << total;
        EXPECT_EQ(steps.pictureIndex({"progress_0"}), 0) << done << " of " << total;
        EXPECT_EQ(steps.pictureIndex({}), -1);
    }
}

TEST(StepsTest, WhatWasFinishedLooksSoUntilItIsWorkedOnAgain)
{
    const std::vector<std::string> labels{"progress_0", "progress_33", "progress_66"};
    Steps steps;
    steps.beginAnew(4);
    steps.setLooksFinished(true);
    steps.beginAnew(4);
    EXPECT_EQ(steps.pictureIndex(labels), 2);
    steps.askForOne();
    EXPECT_EQ(steps.pictureIndex(labels), 2);
    steps.perform();
    // Now 1 of 4 is done, 25 %, which is the first picture again.
    EXPECT_EQ(steps.pictureIndex(labels), 0);
}

TEST(StepsTest, TheFirstCostThatCannotBePaidIsNamed)
{
    const std::vector<ItemCount> costs{ItemCount::createItemCount("energy", 2), ItemCount::createItemCount("wood", 3)};
    const auto owning = [&costs](double energy, double wood) {
        const ItemCount* missing =
            firstMissing(costs, [=](const std::string& item) { return item == "energy" ? energy : wood; });
        return missing ? missing->itemId() : "";
    };
    EXPECT_EQ(owning(2, 3), "");
    EXPECT_EQ(owning(1, 3), "energy");
    EXPECT_EQ(owning(2, 2), "wood");
    EXPECT_EQ(owning(0, 0), "energy");
}
