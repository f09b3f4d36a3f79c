#include "game/Components/AvatarMovementComp/AvatarMovementManager.h"
#include "game/Components/RoomManagementComp/Objects/CollisionMap.h"

#include <gtest/gtest.h>

#include <cmath>
#include <numbers>

using namespace game;

// Degrees clockwise from straight down the screen, and the side that a character shows.
TEST(WalkTest, CharactersFaceTheWayTheyGo)
{
    const std::pair<int, const char*> cases[] = {
        {1, "_DOWN"},       {19, "_DOWN"},     {20, "_LEFT_DOWN"}, {75, "_LEFT_DOWN"},   {90, "_LEFT"},
        {105, "_LEFT_UP"},  {160, "_LEFT_UP"}, {180, "_UP"},       {200, "_UP"},         {201, "_RIGHT_UP"},
        {255, "_RIGHT_UP"}, {270, "_RIGHT"},   {285, "_RIGHT"},    {286, "_RIGHT_DOWN"}, {340, "_RIGHT_DOWN"},
        {341, "_DOWN"},     {360, "_DOWN"},
    };
    for (const auto& [heading, side] : cases) {
        // A little before the whole degree, so that rounding up gives it.
        const double angle = (360 - heading + 0.001) * std::numbers::pi / 180;
        EXPECT_STREQ(AvatarMovementManager::headingSuffix({std::sin(angle), std::cos(angle)}), side) << heading;
    }
}

TEST(CollisionMapTest, ThingsGrowOnFreeGroundInsideTheRoom)
{
    CollisionMap map(6, 4);
    EXPECT_TRUE(map.checkFreeSpace(4, 2, 2, 2, 0)); // up to the last tile
    EXPECT_FALSE(map.checkFreeSpace(5, 2, 2, 2, 0));
    EXPECT_FALSE(map.checkFreeSpace(-1, 0, 2, 2, 0));

    map.TempMarkSpace(0, 0, 2, 2, 0);
    EXPECT_FALSE(map.checkFreeSpace(1, 1, 1, 1, 0)); // chosen in this pass
    EXPECT_TRUE(map.checkFreeSpace(1, 1, 1, 1, 1));

    map.OccupySpace(0, 0, 2, 2);
    EXPECT_FALSE(map.checkFreeSpace(1, 1, 1, 1, 5));
    map.OccupySpace(5, 3, 2, 1); // reaches outside: takes nothing
    EXPECT_TRUE(map.checkFreeSpace(5, 3, 1, 1, 5));
}
