/*
 * Measures the event dispatcher: sending one type of event to ten owners among 200 other
 * registered types, and adding 1,000 listeners to a single type. Counter supplies the owners and
 * handlers, and ItemEvent carries the amount that onItem() adds up.
 */
#include "runtime/events/EventDispatcher.h"

#include <benchmark/benchmark.h>

#include <array>

using namespace rt;

namespace {

class ItemEvent : public Event {
public:
    ItemEvent(std::string type, int count_) : Event(std::move(type)), count(count_) {}
    int count;
};

class Counter : public Owner {
public:
    void onItem(ItemEvent& event) { total += event.count; }
    void onFrame() { ++total; }
    long total = 0;
};

// The dispatcher also serves other types, as the application-wide one does.
void listenToOthers(EventDispatcher& dispatcher, Counter& counter)
{
    for (int i = 0; i < 200; ++i)
        dispatcher.addEventListener("OTHER_EVENT_" + std::to_string(i), &counter, &Counter::onFrame);
}

// One frame's worth: 100,000 events, each to 10 listeners of different owners.
void eventsOfAFrame(benchmark::State& state)
{
    EventDispatcher dispatcher;
    std::array<Counter, 10> counters;
    listenToOthers(dispatcher, counters[0]);
    for (auto& counter : counters) dispatcher.addEventListener("ITEM_COUNT_CHANGED", &counter, &Counter::onItem);
    // Each round makes a million handler calls and adds 100,000 to each counter. A new event is
    // built for each dispatch, so its construction, name included, is part of the time.
    for (auto _ : state)
        for (int i = 0; i < 100'000; ++i) dispatcher.dispatchEvent(ItemEvent("ITEM_COUNT_CHANGED", 1));
    benchmark::DoNotOptimize(counters);
}
BENCHMARK(eventsOfAFrame)->Unit(benchmark::kMillisecond);

void adding1000Listeners(benchmark::State& state)
{
    for (auto _ : state) {
        EventDispatcher dispatcher;
        // Sized at once and never grown, so the addresses given to the dispatcher stay valid.
        // Destroying the counters and then the dispatcher falls into the measured time as well.
        std::vector<Counter> counters(1000);
        for (auto& counter : counters) dispatcher.addEventListener("enterFrame", &counter, &Counter::onFrame);
        benchmark::DoNotOptimize(dispatcher);
    }
}
BENCHMARK(adding1000Listeners)->Unit(benchmark::kMillisecond);

} // namespace
