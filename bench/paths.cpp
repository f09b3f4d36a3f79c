// Searching paths over a room's grid of 60 x 60 tiles, beside boost's search if that is installed.
#include "game/Renderer/TileBasedRoomDisplay/TileMap.h"
#include "game/astar/Astar.h"
#include "game/astar/AstarEvent.h"
#include "runtime/Runtime.h"

#include <benchmark/benchmark.h>

#include <functional>
#include <random>

#if __has_include(<boost/graph/astar_search.hpp>)
#define HAS_PEER
#include <boost/graph/adjacency_list.hpp>
#include <boost/graph/astar_search.hpp>
#endif

using namespace game::astar;

namespace {

constexpr int SIZE = 60;

// A layout to search, with the tiles that can be walked on and both ends of the way. The
// benchmarks take its index in GROUNDS as their argument.
struct Ground {
    const char* name;
    std::function<bool(int x, int y)> isFree;
    rt::Point start;
    rt::Point end;
};

bool isFreeAmongRubble(int x, int y)
{
    // Made at the first call and then kept. The fixed seed gives the same rubble in each run, and
    // the game's search and boost's get the same tiles.
    static const std::vector<bool> tiles = [] {
        std::mt19937 random(7);
        std::vector<bool> result(SIZE * SIZE);
        // Remainders 0 to 24 are blocked and 25 to 99 free, so about a quarter of the tiles is
        // rubble.
        for (std::size_t i = 0; i < result.size(); ++i) result[i] = random() % 100 >= 25;
        // The first and the last element are (0, 0) and (59, 59), the start and the end, which
        // chance must not block.
        result.front() = result.back() = true;
        return result;
    }();
    // Tiles lie row by row: (3, 2) is element 2 * 60 + 3 = 123.
    return tiles[static_cast<std::size_t>(y * SIZE + x)];
}

// In the last ground the tiles whose larger coordinate is 58 form a wall in the shape of an L. It
// cuts off the outermost row and column, and the end with them.
const Ground GROUNDS[] = {
    {"free", [](int, int) { return true; }, {0, 0}, {59, 59}},
    {"rubble", isFreeAmongRubble, {0, 0}, {59, 59}},
    // Every tile but the one that can't be reached is looked at. The game's floor knows better: see `refuse`.
    {"unreachable", [](int x, int y) { return std::max(x, y) != 58; }, {0, 0}, {59, 59}},
};

void search(benchmark::State& state)
{
    const Ground& ground = GROUNDS[state.range(0)];
    state.SetLabel(ground.name);
    const rt::Runtime runtime{rt::Settings(), std::make_unique<rt::SteppedClock>()};
    const auto map = std::make_shared<Map>(SIZE, SIZE);
    for (int x = 0; x < SIZE; ++x)
        for (int y = 0; y < SIZE; ++y)
            map->setTile(std::make_shared<BasicTile>(1, rt::Point{static_cast<double>(x), static_cast<double>(y)},
                                                     ground.isFree(x, y)));
    const auto astar = std::make_shared<Astar>();
    astar->addAnalyzer(std::make_shared<WalkableAnalyzer>());
    // 3,600, as many as the grid has tiles.
    astar->setIterations(SIZE * SIZE);
    for (auto _ : state) astar->getPath({ground.start, ground.end, map});
}
BENCHMARK(search)->DenseRange(0, 2)->Unit(benchmark::kMicrosecond);

// A walk to where no way leads, asked of the game's floor until its answer. 1: something was put down before.
void refuse(benchmark::State& state)
{
    const Ground& ground = GROUNDS[2];
    const rt::Runtime runtime{rt::Settings(), std::make_unique<rt::SteppedClock>()};
    game::TileMap floor(SIZE, SIZE, 84);
    // Puts up the wall of the unreachable ground, tile by tile, before the measurement.
    for (int x = 0; x < SIZE; ++x)
        for (int y = 0; y < SIZE; ++y)
            if (!ground.isFree(x, y)) floor.markWalkable({double(x), double(y)}, 1, 1, false);
    int refused = 0;
    for (auto _ : state) {
        // Argument 1 marks the same 2 x 2 tiles before each request, on the start's side of the
        // wall, so the floor can't simply rely on nothing having been marked since its last
        // answer.
        if (state.range(0)) floor.markWalkable({30, 30}, 2, 2, false);
        floor.getPath(ground.start, ground.end, &floor, nullptr, [&](const AstarEvent&) { ++refused; });
        // Gives an answer that comes through the loop the chance to arrive within the same round.
        runtime.loop->runDue();
    }
    // One answer is due for each round; a lost or doubled one would make the time meaningless.
    if (refused != state.iterations()) state.SkipWithError("there is an answer missing");
}
BENCHMARK(refuse)->DenseRange(0, 1)->Unit(benchmark::kMicrosecond);

#ifdef HAS_PEER
using Graph = boost::adjacency_list<boost::vecS, boost::vecS, boost::directedS, boost::no_property,
                                    boost::property<boost::edge_weight_t, double>>;

// Gives each tile an edge to its free neighbours: up to eight inside the grid, three at most in a
// corner. Blocked tiles still have edges leading out, but none leads in, so a search from a free
// tile never gets to them.
Graph graphOf(const Ground& ground)
{
    Graph graph(SIZE * SIZE);
    const auto isInside = [](int x, int y) { return x >= 0 && y >= 0 && x < SIZE && y < SIZE; };
    for (int x = 0; x < SIZE; ++x)
        for (int y = 0; y < SIZE; ++y)
            for (int nextX = x - 1; nextX <= x + 1; ++nextX)
                for (int nextY = y - 1; nextY <= y + 1; ++nextY)
                    if ((nextX != x || nextY != y) && isInside(nextX, nextY) && ground.isFree(nextX, nextY))
                        boost::add_edge(static_cast<std::size_t>(y * SIZE + x),
                                        static_cast<std::size_t>(nextY * SIZE + nextX),
                                        nextX != x && nextY != y ? Astar::DIAGONAL_FACTOR : 1, graph);
    return graph;
}

struct Arrived {};
// The search has no return value by which a visitor could end it, so arriving is reported with an
// exception. examine_vertex() runs when a tile is taken from the queue, not when it is first seen.
struct StopAt : boost::default_astar_visitor {
    explicit StopAt(std::size_t end_) : end(end_) {}
    void examine_vertex(std::size_t tile, const Graph&) const
    {
        if (tile == end) throw Arrived();
    }
    std::size_t end;
};

// The same steps and the same estimate; making the graph isn't counted.
void searchWithBoost(benchmark::State& state)
{
    const Ground& ground = GROUNDS[state.range(0)];
    state.SetLabel(ground.name);
    const Graph graph = graphOf(ground);
    const auto tileAt = [](const rt::Point& p) { return static_cast<std::size_t>(p.y * SIZE + p.x); };
    const auto estimate = [&](std::size_t tile) {
        // Horizontal plus vertical distance, read back from the index: tile 125 is (5, 2), which
        // gives 54 + 57 = 111 to (59, 59).
        return std::abs(ground.end.x - static_cast<double>(tile % SIZE)) +
               std::abs(ground.end.y - static_cast<double>(tile / SIZE));
    };
    std::vector<std::size_t> before(SIZE * SIZE);
    // The exception is the usual end of a search, and its cost is part of the time. Where the end
    // can't be reached, astar_search() returns normally once its queue is empty.
    for (auto _ : state) try {
            boost::astar_search(graph, tileAt(ground.start), estimate,
                                boost::predecessor_map(before.data()).visitor(StopAt(tileAt(ground.end))));
        } catch (const Arrived&) {
        }
}
BENCHMARK(searchWithBoost)->DenseRange(0, 2)->Unit(benchmark::kMicrosecond);
#endif

} // namespace
