#pragma once

#include "runtime/events/Owner.h"
#include "runtime/loop/Clock.h"

#include <atomic>
#include <condition_variable>
#include <cstdint>
#include <deque>
#include <functional>
#include <limits>
#include <map>
#include <memory>
#include <mutex>
#include <set>
#include <thread>
#include <vector>

namespace rt {

class Timer;

// The one loop that runs the game. Timers, results of workers and posted calls are
// delivered one after another by runDue; nothing of the game runs on another thread.
class Loop {
public:
    explicit Loop(Clock& clock, unsigned workers = 4);
    ~Loop();

    Clock& clock() { return mClock; }

    // Runs `call` on the next turn, never inside the caller's. Any thread may post.
    void post(const Owner* owner, std::function<void()> call);
    void post(std::function<void()> call);

    // One-shot delay; 0 means the next turn.
    void after(double ms, const Owner* owner, std::function<void()> call);

    // `work` runs on a worker thread and must touch nothing of the game; `done`
    // receives its result as a turn of the loop (or nothing runs if the owner is gone).
    template <class T>
    void async(const Owner* owner, std::function<T()> work, std::function<void(T)> done);
    void run(std::function<void()> work); // on a worker, without an answer

    // Delivers what is due now: posted calls first, then timers in due order (timers due
    // at the same time in start order). Returns how many callbacks ran. After `limitMs` of work
    // the rest of the posted calls waits for the next turn, so that a burst of results doesn't
    // hold up a frame.
    int runDue(double limitMs = std::numeric_limits<double>::infinity());
    static constexpr double FRAME_LIMIT_MS = 8;
    // Milliseconds until the next timer; negative when there is none.
    double untilNextTimer() const;
    // Work handed to workers whose answer hasn't been delivered yet.
    int pendingWork() const { return mPendingWork; }
    // Blocks for at most `ms` until something was posted (from a worker or transfer).
    void waitForPost(double ms);

private:
    friend class Timer;
    struct Due {
        double time;
        std::uint64_t order;
        Timer* timer;
        bool operator<(const Due& other) const { return time != other.time ? time < other.time : order < other.order; }
    };

    void workerMain();

    Clock& mClock;
    std::set<Due> mTimers;
    std::uint64_t mOrder = 0;
    std::map<Timer*, std::unique_ptr<Timer>> mOneShots;

    mutable std::mutex mMutex; // guards the two queues below
    std::condition_variable mWorkWaiting;
    std::condition_variable mPosted;
    std::vector<std::function<void()>> mPosts;
    std::deque<std::function<void()>> mWork;
    bool mEnding = false;
    std::atomic<int> mPendingWork = 0;
    std::vector<std::thread> mWorkers;
};

// A one-shot or repeating timer with one replaceable listener. After a stall a
// repeating timer fires once, not once per missed period.
class Timer : public Owner {
public:
    // repeat 0 = until stopped.
    Timer(Loop& loop, double periodMs, int repeat = 0);
    ~Timer() override;
    Timer(const Timer&) = delete;
    Timer& operator=(const Timer&) = delete;

    // Replaces the listener, also while running; the new one is first called on the next tick.
    void onTick(const Owner* owner, std::function<void()> listener);
    void clearListener() { mListener = nullptr; }

    void start(); // does nothing while running
    void stop();
    void restart()
    {
        stop();
        mFired = 0;
        start();
    }
    bool running() const { return mRunning; }
    void setPeriod(double ms) { mPeriodMs = ms; }
    double period() const { return mPeriodMs; }

private:
    friend class Loop;
    void fire();
    void schedule(double time);

    Loop& mLoop;
    double mPeriodMs;
    int mRepeat;
    int mFired = 0;
    bool mRunning = false;
    double mDue = 0;
    std::uint64_t mOrder = 0;
    std::weak_ptr<const void> mListenerLife;
    std::function<void()> mListener;
};

template <class T>
void Loop::async(const Owner* owner, std::function<T()> work, std::function<void(T)> done)
{
    ++mPendingWork;
    run([this, life = owner->life(), work = std::move(work), done = std::move(done)]() mutable {
        std::shared_ptr<T> result;
        std::exception_ptr error;
        try {
            result = std::make_shared<T>(work());
        } catch (...) {
            error = std::current_exception();
        }
        post([this, life = std::move(life), done = std::move(done), result = std::move(result), error] {
            --mPendingWork;
            if (error) std::rethrow_exception(error);
            if (!life.expired()) done(std::move(*result));
        });
    });
}

} // namespace rt
