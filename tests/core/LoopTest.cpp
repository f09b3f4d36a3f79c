/*
 * Checks the loop's timers, posted calls and background work. The clock moves only when a test
 * steps it, so timers fire without real waiting; just the background test waits for actual
 * threads. Callbacks run within runDue(), on the test's own thread, and leave their names in a
 * list that shows the order.
 */
#include "runtime/loop/Loop.h"

#include <gmock/gmock.h>

using namespace rt;
using testing::ElementsAre;

namespace {

class LoopTest : public testing::Test, public Owner {
protected:
    void advance(double ms)
    {
        clock.advance(ms);
        loop.runDue();
    }
    // Declared before the loop, which is built with it.
    SteppedClock clock;
    Loop loop{clock, 1};
    std::vector<std::string> calls;
};

TEST_F(LoopTest, TimersDueTogetherFireInStartOrderAndZeroWaitsForTheNextTurn)
{
    loop.after(10, this, [&] {
        calls.push_back("a");
        // Though due at once, this waits for the next turn; otherwise a timer that restarts itself
        // with 0 could keep a turn from ending.
        loop.after(0, this, [&] { calls.push_back("zero"); });
    });
    loop.after(10, this, [&] { calls.push_back("b"); });
    advance(10);
    EXPECT_THAT(calls, ElementsAre("a", "b"));
    advance(0);
    EXPECT_THAT(calls, ElementsAre("a", "b", "zero"));
}

TEST_F(LoopTest, WhatATurnHasNoTimeForComesNextAndInOrder)
{
    for (const char* name : {"a", "b", "c"}) loop.post(this, [this, name] { calls.emplace_back(name); });
    // Even with no time at all a turn runs one call, so the queue always moves on.
    EXPECT_EQ(loop.runDue(0), 1);
    loop.post(this, [this] { calls.emplace_back("late"); });
    EXPECT_THAT(calls, ElementsAre("a"));
    loop.runDue();
    EXPECT_THAT(calls, ElementsAre("a", "b", "c", "late"));
}

TEST_F(LoopTest, ARepeatingTimerFiresOnceAfterAStall)
{
    Timer timer(loop, 50);
    int ticks = 0;
    timer.onTick(this, [&] { ++ticks; });
    timer.start();
    // Ten periods have passed, but they give one tick, and the next comes 50 ms later.
    advance(500);
    EXPECT_EQ(ticks, 1);
    advance(50);
    EXPECT_EQ(ticks, 2);
    timer.stop();
    advance(50);
    EXPECT_EQ(ticks, 2);
}

TEST_F(LoopTest, AListenerMayReplaceItselfOrDestroyItsTimer)
{
    auto timer = std::make_unique<Timer>(loop, 10);
    timer->onTick(this, [&] {
        calls.push_back("first");
        // Replaces the very function that is running, and the new one destroys the timer during
        // its tick. The third advance must then find nothing to call.
        timer->onTick(this, [&] {
            calls.push_back("second");
            timer.reset();
        });
    });
    timer->start();
    advance(10);
    advance(10);
    advance(10);
    EXPECT_THAT(calls, ElementsAre("first", "second"));
}

TEST_F(LoopTest, WorkAnswersAsATurnOfTheLoopAndNeverToAGoneOwner)
{
    struct Other : Owner {};
    auto gone = std::make_unique<Other>();
    int answer = 0;
    loop.async<int>(
        gone.get(), [] { return 1; }, [&](int value) { answer += value; });
    loop.async<int>(
        this, [] { return 41; }, [&](int value) { answer += value; });
    // No turn has run yet, so neither answer has been delivered, even if the work is done. The 1
    // is dropped with its owner and the sum stays 41.
    gone.reset();
    while (loop.pendingWork() > 0) {
        loop.waitForPost(100);
        loop.runDue();
    }
    EXPECT_EQ(answer, 41);
}

} // namespace
