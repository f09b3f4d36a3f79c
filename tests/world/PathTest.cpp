/*
 * Tests the tile map and the path search beneath it on a clock that moves only when a test says
 * so. Requests go in through ask, which writes each path, or "none" for a refusal, to answers;
 * pass moves the clock and runs what has fallen due. Short searches may answer before ask returns,
 * while long ones need further turns, so the place of each pass matters. Two tests use the search
 * directly, without the map's queue of callbacks. The rest check coordinates, blocking, line of
 * sight and the thinning of paths.
 */
#include "game/Renderer/TileBasedRoomDisplay/TileMap.h"
#include "game/astar/Astar.h"
#include "game/utils/GlobalEvents.h"
#include "runtime/Runtime.h"

#include <gmock/gmock.h>

#include <queue>
#include <random>

using namespace game;
using astar::AstarEvent;
using testing::ElementsAre;
using testing::IsEmpty;

namespace {

// An owner with nothing else to it, which a test can destroy while its request is still open.
struct Walker : rt::Owner {};

// Cuts off the fixed prefix by its length, so a change to that prefix would garble the expected
// texts.
std::string text(const astar::AstarPath& path) { return path.toString().substr(std::string("AstarPath: ").size()); }

} // namespace

class PathTest : public testing::Test, public rt::Owner {
protected:
    void pass(double ms)
    {
        clock.advance(ms);
        runtime.loop->runDue();
    }
    // The fixture itself is the owner of both callbacks, so they stay alive for the whole test.
    // Answers are noted in the order of arrival, which several tests compare with the order of
    // asking.
    void ask(TileMap& map, rt::Point from, rt::Point to)
    {
        map.getPath(
            from, to, this, [this](const AstarEvent& event) { answers.push_back(text(event.getPath())); },
            [this](const AstarEvent&) { answers.emplace_back("none"); });
    }

    rt::Runtime runtime{rt::Settings(), std::make_unique<rt::SteppedClock>()};
    // Refers to the clock that the runtime above owns, so it must be declared after it. The cast
    // holds because the runtime was given a SteppedClock.
    rt::SteppedClock& clock = static_cast<rt::SteppedClock&>(*runtime.clock);
    std::vector<std::string> answers;
};

TEST_F(PathTest, EveryTilesWorldPointLeadsBackToIt)
{
    for (const double cellWidth : {84.0, 168.0}) {
        const TileMap map(60, 60, cellWidth);
        for (int x = 0; x < 60; ++x)
            for (int y = 0; y < 60; ++y) {
                const rt::Point point = map.tileToWorldPoint(x, y);
                // Exact equality is meant: a world point that fell on the border between two tiles
                // could come back as the neighbour.
                ASSERT_EQ(map.worldPointToTile(point.x, point.y), rt::Point({double(x), double(y)})) << cellWidth;
            }
    }
    const TileMap map(60, 60, 84);
    EXPECT_EQ(map.tileToWorldPoint(0, 0), rt::Point({0, 1}));
    // At a width of 84, x is (3 - 1) * 42 = 84 and y is (3 + 1) * 21 + 1 = 85. Swapping the tile's
    // coordinates mirrors x and leaves y alone, as the next line shows.
    EXPECT_EQ(map.tileToWorldPoint(3, 1), rt::Point({84, 85}));
    EXPECT_EQ(map.tileToWorldPoint(1, 3), rt::Point({-84, 85}));
    EXPECT_EQ(map.alignWorldPointToTile(84, 105), rt::Point({84, 85}));
    // Points beside the map are not pulled to its edge; the caller gets a negative tile.
    EXPECT_LT(map.worldPointToTile(-200, 10).x, 0);
}

TEST_F(PathTest, ThingsNeedFreeTilesAndStayOffTheLastColumnAndRow)
{
    TileMap map(60, 60, 84);
    // Columns 58 to 62 are asked for, but the map ends at 59. The part inside must be marked and
    // the rest left out without harm.
    map.markWalkable({58, 10}, 5, 2, false); // reaches over the edge
    EXPECT_FALSE(map.isWalkableTile({59, 11}));
    EXPECT_TRUE(map.isWalkableTile({57, 10}));
    EXPECT_FALSE(map.isWalkableTile({-1, 0}));
    EXPECT_FALSE(map.isWalkableTile({60, 0}));
    // Three tiles from 56 reach the blocked column 58. Two rows lower the same tiles are free.
    EXPECT_TRUE(map.collide({56, 10}, 3, 1));
    EXPECT_FALSE(map.collide({56, 12}, 3, 1));
    // Tiles 57 to 59 are free here, but 59 is the last column, and that alone counts as a
    // collision.
    EXPECT_TRUE(map.collide({57, 12}, 3, 1));
    map.markWalkable({58, 10}, 5, 2, true);
    EXPECT_FALSE(map.collide({56, 10}, 3, 1));
}

TEST_F(PathTest, TheSearchGoesDiagonallyFirstThenStraight)
{
    TileMap map(60, 60, 84);
    std::string diagonal = "(0,0)", bent;
    for (int i = 1; i < 60; ++i) diagonal += ",(" + std::to_string(i) + "," + std::to_string(i) + ")";
    // Expects the slope first: up to (10,10) both coordinates grow, then y stays at 10 while x
    // runs on to 30.
    for (int i = 0; i <= 30; ++i)
        bent += (i ? ",(" : "(") + std::to_string(i) + "," + std::to_string(std::min(i, 10)) + ")";
    ask(map, {0, 0}, {59, 59});
    ask(map, {0, 0}, {30, 10});
    ask(map, {4, 4}, {4, 5});
    // No time has passed, so these three were answered within their calls.
    EXPECT_THAT(answers, ElementsAre(diagonal, bent, "(4,4),(4,5)"));

    // Between two blocked corners there is room to pass.
    map.markWalkable({1, 0}, 1, 1, false);
    map.markWalkable({0, 1}, 1, 1, false);
    ask(map, {0, 0}, {2, 2});
    EXPECT_EQ(answers.back(), "(0,0),(1,1),(2,2)");
}

TEST_F(PathTest, ALongSearchLeavesTheFramesBetweenFreeAndAnswersComeInOrder)
{
    TileMap map(60, 60, 84);
    // The wall covers rows 0 to 58 of column 30 and leaves (30,59) as the one way through.
    map.markWalkable({30, 0}, 1, 59, false);
    ask(map, {0, 0}, {59, 0}); // 1,800 tiles to look at before the gap, 1,000 at once
    // This short path could be found in no time, but it has to wait behind the long search, which
    // keeps the answers in order.
    ask(map, {2, 2}, {3, 3});
    EXPECT_THAT(answers, IsEmpty());
    // One millisecond short of the next turn nothing may have happened yet.
    pass(99);
    EXPECT_THAT(answers, IsEmpty());
    for (int i = 0; i < 5; ++i) pass(100);
    EXPECT_THAT(answers, ElementsAre(testing::HasSubstr("(30,59)"), "(2,2),(3,3)"));
}

TEST_F(PathTest, WhatCannotBeReachedIsRefusedAtOnce)
{
    TileMap map(60, 60, 84);
    // This time the wall is 60 long and closes the map completely.
    map.markWalkable({30, 0}, 1, 60, false);
    ask(map, {0, 0}, {59, 59});
    pass(1);
    // Opening one tile joins the two halves again, so nothing learnt about the closed wall may be
    // used for the next request. Only 1 ms passes in the whole test, far less than the long search
    // above needs.
    map.markWalkable({30, 7}, 1, 1, true);
    ask(map, {29, 7}, {31, 7});
    EXPECT_THAT(answers, ElementsAre("none", "(29,7),(30,7),(31,7)"));
}

TEST_F(PathTest, AnImpossibleRequestHoldsUpNobody)
{
    TileMap map(60, 60, 84);
    map.markWalkable({5, 5}, 1, 1, false);
    ask(map, {1, 1}, {5, 5}); // never answered
    ask(map, {1, 1}, {1, 1});
    ask(map, {5, 5}, {7, 7});
    ask(map, {-1, 0}, {7, 7});
    ask(map, {1, 1}, {2, 2});
    // Five requests give four answers, and each of the failed ones must make room for the next.
    // The last request proves that the queue still moves.
    for (int turn = 0; turn < 4; ++turn) pass(1);
    EXPECT_THAT(answers, ElementsAre("none", "none", "none", "(1,1),(2,2)"));
}

TEST_F(PathTest, WhoGetsAPathMayAskForTheNextOrDropTheMap)
{
    auto map = std::make_unique<TileMap>(60, 60, 84);
    // Asks again from inside the answer to the first request. The second answer comes before
    // getPath returns, so the queue must be ready for a new request when it calls back.
    const auto next = [&](const AstarEvent& event) {
        answers.push_back(text(event.getPath()));
        ask(*map, {1, 1}, {2, 2});
    };
    map->getPath({0, 0}, {1, 1}, this, next, nullptr);
    EXPECT_THAT(answers, ElementsAre("(0,0),(1,1)", "(1,1),(2,2)"));

    ask(*map, {0, 0}, {1, 1});
    // Destroys the map from within its own callback. After calling back, the map's code must not
    // touch its members any more.
    map->getPath(
        {0, 0}, {1, 1}, this, [&](const AstarEvent&) { map.reset(); }, nullptr);
    EXPECT_EQ(TileMap::getInstance(), nullptr);

    TileMap other(60, 60, 84);
    auto gone = std::make_unique<Walker>();
    other.markWalkable({30, 0}, 1, 60, false);
    // The walker is destroyed before the refusal can be delivered, and its callback must go with
    // it. This also shows that a refusal is not delivered inside getPath, as FAIL would run then.
    other.getPath({0, 0}, {59, 59}, gone.get(), nullptr, [](const AstarEvent&) { FAIL(); });
    gone.reset();
    pass(100);
}

// Against a flood fill, over grids that nobody chose.
TEST_F(PathTest, AWayIsFoundWhereThereIsOne)
{
    // The fixed seed gives the same grids in each run, so a failing round can be repeated.
    std::mt19937 random(11);
    for (int round = 0; round < 60; ++round) {
        const int width = 8 + static_cast<int>(random() % 50), length = 8 + static_cast<int>(random() % 50);
        TileMap map(width, length, 84);
        // At most 54 percent of the tiles are blocked, fewer where the same tile is drawn twice.
        // Start and end are opened again afterwards, so a refusal can only come from the tiles
        // between them.
        for (int i = width * length * static_cast<int>(random() % 55) / 100; i > 0; --i)
            map.markWalkable({double(random() % unsigned(width)), double(random() % unsigned(length))}, 1, 1, false);
        map.markWalkable({0, 0}, 1, 1, true);
        const rt::Point end{width - 1.0, length - 1.0};
        map.markWalkable(end, 1, 1, true);

        // The list is both result and work queue: tiles added at its end are visited later by the
        // same loop. It is walked by index because push_back may move the elements. Diagonal
        // neighbours count without a look at the corners, the same rule the search follows.
        std::vector<rt::Point> reached{{0, 0}};
        for (std::size_t i = 0; i < reached.size(); ++i)
            for (double x = reached[i].x - 1; x <= reached[i].x + 1; ++x)
                for (double y = reached[i].y - 1; y <= reached[i].y + 1; ++y)
                    if (map.isWalkableTile({x, y}) && std::ranges::find(reached, rt::Point{x, y}) == reached.end())
                        reached.push_back({x, y});
        const bool expected = std::ranges::find(reached, end) != reached.end();

        int calls = 0;
        const auto found = [&](const AstarEvent& event) {
            ++calls;
            EXPECT_TRUE(expected);
            const auto path = event.getPath().toArray();
            EXPECT_EQ(path.front()->getPosition(), rt::Point({0, 0}));
            EXPECT_EQ(path.back()->getPosition(), end);
            for (std::size_t i = 1; i < path.size(); ++i) {
                const rt::Point a = path[i - 1]->getPosition(), b = path[i]->getPosition();
                // The larger of the two distances is 1 for straight and diagonal steps alike, and
                // 0 or 2 would mean a repeated or a skipped tile.
                EXPECT_EQ(std::max(std::abs(a.x - b.x), std::abs(a.y - b.y)), 1);
                EXPECT_TRUE(map.isWalkableTile(b));
            }
        };
        map.getPath({0, 0}, end, this, found, [&](const AstarEvent&) {
            ++calls;
            EXPECT_FALSE(expected);
        });
        // The largest grid has 57 * 57 = 3,249 tiles, so a few turns are enough at 1,000 tiles a
        // turn. Exactly one callback must have run by then, and only once.
        for (int tick = 0; tick < 5; ++tick) pass(100);
        EXPECT_EQ(calls, 1);
    }
}

TEST_F(PathTest, TheNextSearchIsPreparedWhileNobodyAsks)
{
    const auto search = std::make_shared<astar::Astar>();
    const auto map = std::make_shared<astar::Map>(60, 60);
    for (int i = 0; i < 3600; ++i)
        map->setTile(std::make_shared<astar::BasicTile>(1, rt::Point{double(i % 60), double(i / 60)}, true));
    search->getPath({{0, 0}, {9, 9}, map});
    int frames = 0;
    // The search cleans up in portions: 3,600 tiles take 37 updates, just under 100 each, so no
    // single frame carries the whole work.
    for (; !search->isTidy(); ++frames) search->update();
    EXPECT_EQ(frames, 37);
}

TEST_F(PathTest, RequestsAreCheckedAndUrgentOnesComeFirst)
{
    const auto search = std::make_shared<astar::Astar>();
    // Column 30 is blocked below, and this analyzer makes blocked tiles invalid as start or end.
    search->addAnalyzer(std::make_shared<astar::WalkableAnalyzer>());
    const auto map = std::make_shared<astar::Map>(60, 60);
    for (int i = 0; i < 3600; ++i)
        map->setTile(std::make_shared<astar::BasicTile>(1, rt::Point{double(i % 60), double(i / 60)}, i % 60 != 30));
    const struct {
        rt::Point start, end;
        const char* fault;
    } cases[] = {{{60, 0}, {1, 1}, "Start.x out of bounds"},
                 {{0, -1}, {1, 1}, "Start.y out of bounds"},
                 {{0, 0}, {-1, 1}, "End.x out of bounds"},
                 {{0, 0}, {1, 60}, "End.y out of bounds"},
                 {{4, 4}, {4, 4}, "Start equals end"},
                 {{30, 4}, {4, 4}, "The start tile is not a valid tile"},
                 {{4, 4}, {30, 4}, "The end tile is not a valid tile"}};
    // Faults are thrown from getPath itself and do not arrive as events. A request that returns
    // normally is therefore a failure here.
    for (const auto& [start, end, fault] : cases) {
        try {
            search->getPath({start, end, map});
            ADD_FAILURE() << fault;
        } catch (const astar::AstarError& error) {
            EXPECT_STREQ(error.what(), fault);
        }
    }

    std::vector<unsigned> order;
    search->listen(AstarEvent::PATH_FOUND, this,
                   [&](rt::Event& event) { order.push_back(dynamic_cast<AstarEvent&>(event).getRequest().priority); });
    search->getPath({{0, 0}, {59, 59}, map}); // keeps the search busy
    search->getPath({{0, 0}, {1, 1}, map, 10});
    search->getPath({{0, 0}, {1, 1}, map, 5});
    pass(100);
    // The lower number goes first, although it was asked for later. The long request is missing
    // because column 30 cuts the map in two and no path is found for it.
    EXPECT_THAT(order, ElementsAre(5, 10));
}

TEST_F(PathTest, AWalkSkipsWhatLiesOnAStraightLine)
{
    TileMap map(60, 60, 84);
    const auto corners = [&](std::vector<rt::Point> points) {
        astar::AstarPath path;
        // Points are added from last to first, since the path hands them out from its other end.
        for (auto point = points.rbegin(); point != points.rend(); ++point)
            path.add(std::make_shared<astar::BasicTile>(1, *point, true));
        const astar::AstarPath left = map.removeUnnecessaryPointsFromPath(path);
        // Thinning uses up the path it is given; a caller who still needs the full one has to keep
        // a copy.
        EXPECT_FALSE(path.hasNext());
        return text(left);
    };
    std::vector<rt::Point> line;
    for (double x = 0; x < 20; ++x) line.push_back({x, 5});
    // The starting point is dropped and the end kept. A free line of 20 points still keeps a stop
    // at (11,5), so one stretch does not grow without limit.
    EXPECT_EQ(corners(line), "(11,5),(19,5)");
    EXPECT_EQ(corners({{3, 3}, {4, 4}}), "(4,4)");
    // A lone point is both start and end and is kept; an empty path stays empty.
    EXPECT_EQ(corners({{3, 3}}), "(3,3)");
    EXPECT_EQ(corners({}), "");

    // Around a block, the corner stays.
    map.markWalkable({2, 1}, 1, 2, false);
    // Tiles (2,1) and (2,2) are blocked, so the straight line along row 2 is closed and the way
    // round needs (2,3).
    EXPECT_EQ(corners({{0, 2}, {1, 3}, {2, 3}, {3, 3}, {4, 2}}), "(2,3),(4,2)");
}

TEST_F(PathTest, SightIsTestedEveryHalfTile)
{
    TileMap map(10, 10, 84);
    map.markWalkable({5, 5}, 1, 1, false);
    // The line along row 5 meets the blocked tile, while the one a row higher passes it.
    EXPECT_FALSE(map.isPointVisibleFromPoint({1.5, 5.5}, {9.5, 5.5}));
    EXPECT_TRUE(map.isPointVisibleFromPoint({1.5, 4.5}, {9.5, 4.5}));
    // Sight ends at the edge of the map: a point outside is not visible, though nothing is blocked
    // on the way.
    EXPECT_FALSE(map.isPointVisibleFromPoint({2, 2}, {-2, 2}));
}
