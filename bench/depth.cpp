/*
 * Times the depth sorting of a room with 299 blocks and one walker, once with the whole list
 * reversed and once with only the walker moved. Room builds the display on a runtime with a
 * stepped clock and gives it a background that carries a start point. Both benchmarks then go
 * through Room::sort(), which the constructor has already called once before the clock starts.
 */
#include "game/Backend/Configuration/ConfigurationManager.h"
#include "game/Renderer/TileBasedRoomDisplay/TileBasedRoomDisplay.h"
#include "runtime/Runtime.h"

#include <benchmark/benchmark.h>

using namespace game;

namespace {

constexpr int OBJECTS = 300;

class Block : public DynamicPlacementObjectBase {
public:
    explicit Block(int i) : DynamicPlacementObjectBase("") // scattered over 60 x 60 tiles
    {
        // 37 and 59 share no factor, nor do 23 and 57, so no two of the blocks get the same tile:
        // block 2 stands at (15, 46), block 3 at (52, 12).
        setTilePoint({double(i * 37 % 59), double(i * 23 % 57)});
        setTileDimentions(1 + i % 3, 1 + i % 2);
    }
    void render() override {}
};

class Walker : public Block {
public:
    Walker() : Block(0) { mIsCharacter = true; }
    bool isCharacterView() const override { return true; }
};

struct Room {
    Room()
    {
        ConfigurationManager::setDevice("google");
        const auto clip = std::make_shared<rt::Sprite>(), main = std::make_shared<rt::Sprite>(),
                   start = std::make_shared<rt::Sprite>();
        main->name = "mainSymbol";
        start->name = "tileMapStartingPoint";
        main->addChild(start);
        clip->addChild(main);
        display.setBackground(*clip);
        display.setObjectsLayer(std::make_shared<rt::Sprite>());
        // Counts from 1, because the walker in `avatars` is the 300th object.
        for (int i = 1; i < OBJECTS; ++i) things.push_back(std::make_shared<Block>(i));
        sort();
    }
    void sort() { benchmark::DoNotOptimize(display.zSortWorldObjects(nullptr, avatars, {}, things)); }

    // Declared first, so that the runtime exists before the display and the objects, and outlives
    // them.
    rt::Runtime runtime{rt::Settings(), std::make_unique<rt::SteppedClock>()};
    TileBasedRoomDisplay display{nullptr};
    TileBasedRoomDisplay::Objects avatars{std::make_shared<Walker>()}, things;
};

void sortingAll(benchmark::State& state)
{
    Room room;
    for (auto _ : state) {
        // Cleared by hand, since reversing the vector calls no method of the objects.
        DynamicPlacementObjectBase::sorted = false;
        std::ranges::reverse(room.things); // so that everything moves
        room.sort();
    }
}
BENCHMARK(sortingAll)->Unit(benchmark::kMicrosecond);

void oneWalker(benchmark::State& state)
{
    Room room;
    int step = 0;
    for (auto _ : state) {
        ++step;
        // 13 and 29 share no factor with 60, so the walker changes its tile in each step and comes
        // round after 60: step 1 is (13, 29), step 5 is (5, 25).
        room.avatars[0]->setTilePoint({double(step * 13 % 60), double(step * 29 % 60)});
        room.sort();
    }
}
BENCHMARK(oneWalker)->Unit(benchmark::kMicrosecond);

} // namespace
