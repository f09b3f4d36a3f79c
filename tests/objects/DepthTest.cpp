/*
 * Checks the order in which the things in a room are drawn, back to front. Tests put bare objects
 * with a tile, a size and a level into three lists; sort() hands these to the display and joins
 * the names in the order drawn. Smaller tile coordinates are further back. The static flag
 * `sorted` lets the display keep its last order, so a test that changes the lists clears it before
 * sorting again.
 */
#include "game/Backend/Configuration/ConfigurationManager.h"
#include "game/Renderer/TileBasedRoomDisplay/TileBasedRoomDisplay.h"

#include "runtime/Runtime.h"

#include <gmock/gmock.h>

#include <random>

using namespace game;

namespace {

// An object with nothing to draw, as only its place matters. It covers `size` tiles from `tile`
// towards larger x and y, and its id is also its name, so that an order reads as a word.
class Block : public DynamicPlacementObjectBase {
public:
    Block(const std::string& id, rt::Point tile, rt::Point size = {1, 1}, double level = 0)
        : DynamicPlacementObjectBase(id)
    {
        name = id;
        setTilePoint(tile);
        setTileDimentions(static_cast<int>(size.x), static_cast<int>(size.y));
        mTileLevel = level;
    }
    void render() override {}
};

// Says that it is a character in both ways the base offers, the field and the virtual method.
class Walker : public Block {
public:
    Walker(const std::string& id, rt::Point tile) : Block(id, tile) { mIsCharacter = true; }
    bool isCharacterView() const override { return true; }
};

class DepthTest : public testing::Test {
protected:
    DepthTest()
    {
        ConfigurationManager::setDevice("google");
        // Static, so the test before may have left it true.
        DynamicPlacementObjectBase::sorted = false;
        auto locator = std::make_shared<rt::Sprite>(), main = std::make_shared<rt::Sprite>();
        locator->name = "tileMapStartingPoint";
        main->name = "mainSymbol";
        main->addChild(locator);
        room->addChild(main);
        display.setBackground(*room);
        display.setObjectsLayer(layer);
    }
    // The order, back to front.
    std::string sort(const std::shared_ptr<DynamicPlacementObjectBase>& priority = nullptr)
    {
        const auto drawn = display.zSortWorldObjects(priority, avatars, heights, floors);
        std::string names;
        // The returned list and the layer's children must agree in number and order, so nothing
        // old stays behind in the layer and nothing is there twice.
        EXPECT_EQ(static_cast<int>(drawn.size()), layer->numChildren());
        for (std::size_t i = 0; i < drawn.size(); ++i) {
            const auto child = layer->getChildAt(static_cast<int>(i));
            EXPECT_EQ(dynamic_cast<IHWRenderable*>(child.get()), drawn[i]);
            names += child->name;
        }
        return names;
    }

    // Declared first, so it exists before the sprites and the display and is destroyed after them.
    rt::Runtime runtime{rt::Settings(), std::make_unique<rt::SteppedClock>()};
    std::shared_ptr<rt::Sprite> room = std::make_shared<rt::Sprite>(), layer = std::make_shared<rt::Sprite>();
    TileBasedRoomDisplay display{nullptr};
    TileBasedRoomDisplay::Objects avatars, heights, floors;
};

TEST_F(DepthTest, WhatStandsBehindIsDrawnFirst)
{
    // B is behind A on both axes and must come first, though it is listed second. C lies further
    // back in x but nearer in y than either, so it stands wholly behind neither.
    floors = {std::make_shared<Block>("A", rt::Point{4, 5}), std::make_shared<Block>("B", rt::Point{2, 3}),
              std::make_shared<Block>("C", rt::Point{0, 9})};
    EXPECT_EQ(sort(), "BAC");
}

TEST_F(DepthTest, RaisedThingsAreBehindCharactersOnly)
{
    heights = {std::make_shared<Block>("L", rt::Point{1, 1}, rt::Point{1, 1}, 2)};
    floors = {std::make_shared<Block>("F", rt::Point{2, 2})};
    EXPECT_EQ(sort(), "LF"); // in the order given
    // Now F is in the heights and L, still at level 2, on the floor. L's tile is behind F's, yet F
    // is drawn first.
    std::swap(heights, floors);
    DynamicPlacementObjectBase::sorted = false;
    EXPECT_EQ(sort(), "FL"); // and so it is here: the floor object doesn't ask for the lantern first
    // Both others are behind W's tile. The avatars are handed over first, but W still has to come
    // last.
    avatars = {std::make_shared<Walker>("W", rt::Point{3, 3})};
    DynamicPlacementObjectBase::sorted = false;
    EXPECT_EQ(sort(), "FLW");
}

TEST_F(DepthTest, OverlappingThingsKeepTheFirstInFront)
{
    // A covers tiles 0 to 2 and B tiles 1 to 3 on both axes. They share 1 and 2, so neither is
    // wholly behind the other and the list decides.
    floors = {std::make_shared<Block>("A", rt::Point{0, 0}, rt::Point{3, 3}),
              std::make_shared<Block>("B", rt::Point{1, 1}, rt::Point{3, 3})};
    EXPECT_EQ(sort(), "BA");
    // `sorted` is left as it was: naming a priority object is enough to get a new order.
    EXPECT_EQ(sort(floors[1]), "AB"); // the one being dragged comes before what it overlaps
    DynamicPlacementObjectBase::sorted = false;
    EXPECT_EQ(sort(floors[1]), "AB"); // once each, though B is in two lists
}

TEST_F(DepthTest, OneCharacterGoesRoundABuilding)
{
    const auto walker = std::make_shared<Walker>("w", rt::Point{9, 9});
    avatars = {walker};
    floors = {std::make_shared<Block>("A", rt::Point{1, 1}),
              std::make_shared<Block>("H", rt::Point{4, 4}, rt::Point{2, 2}),
              std::make_shared<Block>("Z", rt::Point{8, 8})};
    EXPECT_EQ(sort(), "AHZw");
    // H covers 4 and 5 on both axes. At {6, 4} the walker begins where H ends in x, so it is in
    // front; at {3, 5} it ends where H begins, so it is behind. {0, 0} is behind even A, and {8,
    // 9} is just in front of Z.
    const std::pair<rt::Point, const char*> steps[] = {{{6, 4}, "AHwZ"}, {{3, 5}, "AwHZ"}, {{0, 0}, "wAHZ"},
                                                       {{3, 3}, "AwHZ"}, {{5, 6}, "AHwZ"}, {{8, 9}, "AHZw"}};
    for (const auto& [tile, order] : steps) {
        // The lists stay the same and the test doesn't clear the flag: moving the character has to
        // be enough for a right order.
        walker->setTilePoint(tile);
        EXPECT_EQ(sort(), order) << tile.x << ", " << tile.y;
        EXPECT_TRUE(DynamicPlacementObjectBase::sorted);
    }
}

TEST_F(DepthTest, WhatHasGoneIsLeftOut)
{
    floors = {std::make_shared<Block>("A", rt::Point{1, 1}), std::make_shared<Block>("B", rt::Point{2, 2})};
    sort();
    floors[0]->terminate();
    floors.erase(floors.begin());
    DynamicPlacementObjectBase::sorted = false;
    EXPECT_EQ(sort(), "B");
    const auto late = std::make_shared<Block>("D", rt::Point{0, 0}); // dragged in, but nobody has said so
    // D is in none of the lists and the flag isn't cleared, but as the priority object it is drawn
    // all the same, at its proper place behind B.
    EXPECT_EQ(sort(late), "DB");
    display.terminate();
    EXPECT_EQ(layer->numChildren(), 0);
}

// Whatever the room: nobody is drawn before something that stands wholly behind it.
TEST_F(DepthTest, SeparateThingsAreAlwaysInOrder)
{
    // A fixed seed, so that a failure can be repeated.
    std::mt19937 random(3);
    std::vector<std::pair<int, int>> free;
    for (int x = 0; x < 12; ++x)
        for (int y = 0; y < 12; ++y) free.emplace_back(x, y);
    std::shuffle(free.begin(), free.end(), random);
    // Takes 60 of the 144 shuffled cells. Cells are two tiles apart and sizes are 1 or 2, so
    // nothing overlaps. The division is one of integers: i % 3 / 2 is 0, 0, 1, so i = 5 gives 2 by
    // 2 tiles.
    for (int i = 0; i < 60; ++i)
        floors.push_back(std::make_shared<Block>("x", rt::Point{free[i].first * 2.0, free[i].second * 2.0},
                                                 rt::Point{1.0 + i % 2, 1.0 + i % 3 / 2}));
    sort();
    for (int back = 0; back < layer->numChildren(); ++back) {
        for (int front = back + 1; front < layer->numChildren(); ++front) {
            const auto& a = dynamic_cast<Block&>(*layer->getChildAt(back));
            const auto& b = dynamic_cast<Block&>(*layer->getChildAt(front));
            // b is drawn later, so it must not end before a begins on both axes. Touching counts
            // as behind: a 2 by 1 block at {2, 3} ends at {4, 4} and has to come before one at {4,
            // 4}.
            const bool wronglyBehind = b.tilePoint()->x + b.numWidthTiles() <= a.tilePoint()->x &&
                                       b.tilePoint()->y + b.numLengthTiles() <= a.tilePoint()->y;
            EXPECT_FALSE(wronglyBehind);
        }
    }
}

} // namespace
