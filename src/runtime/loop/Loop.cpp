/*
 * Delivers posted calls and due timers on the thread that calls runDue, while workers take their
 * work from a second queue and send errors back as posts. The mutex covers the two queues but not
 * the timers, so timers must be started and stopped on the loop's thread only. Whether an owner
 * still lives is checked just before its callback would run.
 */
#include "runtime/loop/Loop.h"

#include "runtime/events/UncaughtErrors.h"

#include <algorithm>
#include <chrono>

namespace rt {

Loop::Loop(Clock& clock, unsigned workers) : mClock(clock)
{
    for (unsigned i = 0; i < workers; ++i) mWorkers.emplace_back([this] { workerMain(); });
}

Loop::~Loop()
{
    {
        std::lock_guard lock(mMutex);
        mEnding = true;
        // Work not yet begun is dropped; joining waits for what the workers have in hand.
        mWork.clear();
    }
    mWorkWaiting.notify_all();
    for (auto& worker : mWorkers) worker.join();
    // One-shots take themselves out of mTimers as they are destroyed. The timers left belong to
    // others and may outlive the loop; marked as not running, they won't reach for it when they
    // stop.
    mOneShots.clear();
    for (const Due& due : mTimers) due.timer->mRunning = false;
}

void Loop::post(std::function<void()> call)
{
    {
        std::lock_guard lock(mMutex);
        mPosts.push_back(std::move(call));
    }
    mPosted.notify_one();
}

void Loop::post(const Owner* owner, std::function<void()> call)
{
    post([life = owner->life(), call = std::move(call)] {
        if (!life.expired()) call();
    });
}

void Loop::after(double ms, const Owner* owner, std::function<void()> call)
{
    auto timer = std::make_unique<Timer>(*this, ms, 1);
    Timer* key = timer.get();
    // The timer is the owner of its own listener, and the caller's owner is checked inside.
    // Otherwise a dead owner would keep the tick from running and the timer would stay in
    // mOneShots.
    timer->onTick(key, [this, key, life = owner->life(), call = std::move(call)] {
        const auto fired = mOneShots.extract(key); // lives until the call has returned
        if (!life.expired()) call();
    });
    timer->start();
    mOneShots.emplace(key, std::move(timer));
}

void Loop::run(std::function<void()> work)
{
    {
        std::lock_guard lock(mMutex);
        mWork.push_back(std::move(work));
    }
    mWorkWaiting.notify_one();
}

void Loop::workerMain()
{
    for (;;) {
        std::function<void()> work;
        {
            std::unique_lock lock(mMutex);
            mWorkWaiting.wait(lock, [this] { return mEnding || !mWork.empty(); });
            if (mEnding) return;
            work = std::move(mWork.front());
            mWork.pop_front();
        }
        // Errors are reported where the game runs.
        try {
            work();
        } catch (...) {
            post([error = std::current_exception()] { std::rethrow_exception(error); });
        }
    }
}

int Loop::runDue(double limitMs)
{
    using Steady = std::chrono::steady_clock; // the work itself is measured, whatever the game's clock does
    std::vector<std::function<void()>> posts;
    {
        std::lock_guard lock(mMutex);
        // Calls posted from here on land in the emptied queue and wait for the next turn, and no
        // lock is held while callbacks run.
        posts.swap(mPosts);
    }
    const auto start = Steady::now();
    int count = 0;
    for (auto& call : posts) {
        // At least one call runs each turn, however small the limit.
        if (count > 0 && std::chrono::duration<double, std::milli>(Steady::now() - start).count() >= limitMs) break;
        guarded(call);
        call = nullptr;
        ++count;
    }
    if (const auto rest = posts.begin() + count; rest != posts.end()) {
        std::lock_guard lock(mMutex);
        // The rest goes before newer posts: if A of A, B, C uses up the time and posts D, the
        // queue is B, C, D.
        mPosts.insert(mPosts.begin(), std::make_move_iterator(rest), std::make_move_iterator(posts.end()));
    }
    // Timers started by these callbacks wait for the next turn, even when due at once.
    const double now = mClock.now();
    const std::uint64_t lastOrder = mOrder;
    while (!mTimers.empty()) {
        // Searched from the start each time, as a callback may start or stop any timer. Those with
        // a newer order number are passed over, so a repeating timer fires at most once a turn.
        auto next = std::find_if(mTimers.begin(), mTimers.end(),
                                 [&](const Due& due) { return due.time > now || due.order <= lastOrder; });
        if (next == mTimers.end() || next->time > now) break;
        Timer* timer = next->timer;
        // Taken out before firing, which may schedule the timer again or destroy it.
        mTimers.erase(next);
        timer->fire();
        ++count;
    }
    return count;
}

double Loop::untilNextTimer() const
{
    return mTimers.empty() ? -1 : std::max(0.0, mTimers.begin()->time - mClock.now());
}

void Loop::waitForPost(double ms)
{
    std::unique_lock lock(mMutex);
    mPosted.wait_for(lock, std::chrono::duration<double, std::milli>(ms), [this] { return !mPosts.empty(); });
}

Timer::Timer(Loop& loop, double periodMs, int repeat) : mLoop(loop), mPeriodMs(periodMs), mRepeat(repeat) {}

Timer::~Timer() { stop(); }

void Timer::onTick(const Owner* owner, std::function<void()> listener)
{
    mListenerLife = owner->life();
    mListener = std::move(listener);
}

void Timer::start()
{
    if (mRunning) return;
    mRunning = true;
    schedule(mLoop.clock().now() + mPeriodMs);
}

void Timer::stop()
{
    if (!mRunning) return;
    mRunning = false;
    // Finds the entry by time and order, so both must stay as they were when it was inserted.
    mLoop.mTimers.erase({mDue, mOrder, this});
}

void Timer::schedule(double time)
{
    mDue = time;
    mOrder = ++mLoop.mOrder;
    mLoop.mTimers.insert({mDue, mOrder, this});
}

void Timer::fire()
{
    ++mFired;
    if (mRepeat > 0 && mFired >= mRepeat) {
        mRunning = false;
    } else {
        // Keep the rhythm, but skip periods missed in a stall.
        const double now = mLoop.clock().now();
        // With a period of 100 and a tick due at 1000, firing at 1030 leads to 1100, but firing at
        // 1250 leads to 1350. This happens before the listener is called, so that it can stop the
        // timer.
        schedule(mDue + mPeriodMs > now ? mDue + mPeriodMs : now + mPeriodMs);
    }
    if (!mListener || mListenerLife.expired()) return;
    const auto listener = mListener; // the call may replace it or destroy this timer
    guarded(listener);
}

} // namespace rt
