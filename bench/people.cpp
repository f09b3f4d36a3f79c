// Ten people in a room of 300 objects, and the way into a room whose files are in the cache.
// Start it in the project's folder. Time of the game's thread; the driver finishes the picture
// outside the measurement.
#include "WorldFixture.h"

#include "game/Backend/CharacterCustomization/Data/CharLookData.h"
#include "game/Components/AvatarMovementComp/AvatarMovementManager.h"
#include "game/Components/AvatarMovementComp/PlayerDisplayData.h"
#include "game/Components/CharacterComp/CharacterView.h"
#include "game/UIUtilities/TimeManager.h"
#include "game/Vantrel/CharacterFramework.h"
#include "game/utils/GlobalEvents.h"
#include "runtime/clips/ClipLibrary.h"

#include <benchmark/benchmark.h>

#include <cstdlib>
#include <ctime>
#include <new>

namespace {
// Raised by each call of the replaced operator new below; people() takes the difference around a
// frame.
long allocations = 0;
}

#pragma GCC diagnostic ignored "-Wmismatched-new-delete" // they do match

// Replaces the global operator for the whole program it is linked into. The standard array form
// calls this one, so arrays are counted too.
void* operator new(std::size_t size)
{
    ++allocations;
    if (void* memory = std::malloc(size)) return memory;
    // This form of new may not return null, so a failure has to be thrown.
    throw std::bad_alloc();
}
// The memory comes from malloc(), so both this and the sized form must give it back with free().
void operator delete(void* memory) noexcept { std::free(memory); }
void operator delete(void* memory, std::size_t) noexcept { std::free(memory); }

namespace {

constexpr int PEOPLE = 10, OBJECTS = 300;
constexpr double FRAME_MS = 1000 / 60.0;

double threadSeconds()
{
    // The clock of the calling thread: waiting and the work of other threads don't count. 2
    // seconds and 500,000,000 nanoseconds become 2.5.
    timespec now{};
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &now);
    return static_cast<double>(now.tv_sec) + static_cast<double>(now.tv_nsec) * 1e-9;
}

// Uses the test fixture as a ready-made world outside of a test. enterRoom() and fill() set the
// scene; after that each frame is pass() followed by work().
class Room : public WorldTest {
public:
    Room()
    {
        // Drops the log, so that writing it doesn't get into the times.
        rt::setLogSink([](std::string_view) {});
        runtime.clips = std::make_shared<rt::ClipLibrary>("world/symbols");
        TimeManager::init(frames);
        CharacterFramework::init();
        document = rt::parseXml(*rt::readTextFile("world/content/rooms/rooms.xml"), "rooms.xml");
        data = std::make_unique<RoomData>(document->document_element().find_child_by_attribute("name", "Vesk_Bakery"));
    }
    ~Room() override { CharacterFramework::reset(); }
    // The test framework leaves this abstract; without a body Room couldn't be instantiated.
    void TestBody() override {}

    double enterRoom() // the game's own work, in seconds
    {
        // Clearing the old objects comes before the clock is read, so only entering is timed.
        objects.clear();
        const double start = threadSeconds();
        enter(*data);
        return threadSeconds() - start;
    }
    void fill()
    {
        const auto all = shownIn(*data);
        // Goes round the room's own objects until 300 are placed: with 120 of them, number 120 is
        // the first one again. The room has to show at least one, as the remainder by zero is
        // undefined.
        for (std::size_t i = 0; objects.all().size() < OBJECTS; ++i) place(all[i % all.size()]);
        const rt::Json looks = rt::Json::parse(*rt::readTextFile(SHARED + "npcs.json"), "npcs.json");
        for (int i = 0; i < PEOPLE; ++i) {
            auto person = std::make_shared<PlayerDisplayData>();
            const auto view = std::make_shared<CharacterView>("person" + std::to_string(i));
            person->movableObject = view.get();
            person->display = view;
            view->activate();
            // The looks are reused from the start if there are fewer of them than people.
            const auto& look = looks.members()[static_cast<std::size_t>(i) % looks.members().size()].second;
            view->setDesc(*CharLookData(look).description());
            // The ten stand side by side on tiles 10 to 19 of row 10.
            const rt::Point place = tileMap->tileToWorldPoint(10 + i, 10);
            view->setPosition(place.x, place.y);
            people.push_back(person);
            objects.add(view);
        }
        objects.inOrder(*scene->display);
        // Lets 200 frames go by after everything has been added.
        for (int i = 0; i < 200; ++i) frame();
    }
    // Whoever has arrived turns back.
    void sendOut()
    {
        for (const auto& person : people) {
            // Still on the way; a new target is given only after the last path is done.
            if (person->path) continue;
            const rt::Point here = tileMap->worldPointToTile(person->positionX(), person->positionY());
            // Whoever is left of column 12 is sent towards 15, anyone else towards 8. Someone from
            // tile 10 thus goes to 15, then to 8, then to 15 again, and the walking doesn't end.
            const rt::Point far = AvatarMovementManager::findClosestStartPoint({here.x < 12 ? 15.0 : 8.0, 11});
            person->target = tileMap->tileToWorldPoint(int(far.x), int(far.y));
            person->target.y += ConfigurationManager::TILE_WIDTH() / 4.0;
            walker.gotoTarget(person);
        }
    }
    // Lets the time of one frame pass. It is separate from work() so that people() can keep it out
    // of the measurement.
    void pass() { run(FRAME_MS); }
    void frame()
    {
        pass();
        work();
    }
    // The events come first, because their handlers may move objects; the order in depth is taken
    // after that and handed to the renderer before it draws.
    void work()
    {
        frames.dispatchEvent(rt::Event("enterFrame"));
        GlobalEvents::dispatch("enterFrame");
        const auto order = objects.inOrder(*scene->display);
        renderer().setObjects(order);
        renderer().render();
    }

    rt::EventDispatcher frames;
    // Declared before `data`, which was built from one of its nodes, so that it is destroyed after
    // it.
    std::shared_ptr<const pugi::xml_document> document;
    std::unique_ptr<RoomData> data;
    AvatarMovementManager walker;
    std::vector<std::shared_ptr<PlayerDisplayData>> people;
};

void people(benchmark::State& state, bool walking)
{
    Room room;
    room.enterRoom();
    room.fill();
    // All animations are decoded in the first round.
    for (int i = 0; i < 500; ++i) {
        if (walking) room.sendOut();
        room.frame();
    }
    std::vector<long> made; // in each frame; whoever turns makes a new animation
    for (auto _ : state) {
        if (walking) room.sendOut();
        room.pass();
        const long before = allocations;
        const double start = threadSeconds();
        room.work();
        state.SetIterationTime(threadSeconds() - start);
        // The difference is taken before the vector grows, so its own allocations aren't counted.
        made.push_back(allocations - before);
    }
    // Puts the median in the middle without sorting the rest. Frames with 3, 40, 3, 4 and 3
    // allocations give 3, so a single turn doesn't show.
    std::ranges::nth_element(made, made.begin() + static_cast<std::ptrdiff_t>(made.size() / 2));
    state.counters["allocations"] = static_cast<double>(made[made.size() / 2]); // in a usual frame
}
BENCHMARK_CAPTURE(people, walking, true)->Unit(benchmark::kMillisecond)->UseManualTime();
BENCHMARK_CAPTURE(people, standing, false)->Unit(benchmark::kMillisecond)->UseManualTime();

void enteringACachedRoom(benchmark::State& state)
{
    Room room;
    // The first visit isn't timed; it leaves the files in the cache for those that are.
    room.enterRoom();
    for (auto _ : state) state.SetIterationTime(room.enterRoom());
}
BENCHMARK(enteringACachedRoom)->Unit(benchmark::kMillisecond)->UseManualTime();

} // namespace
