/*
 * Samples the runtime clock once per frame event, except while paused, so that all readers within
 * a frame get the same figures. init() swaps in a new FrameClock and hooks it to the event; before
 * that the figures are 0.
 */
#include "game/UIUtilities/TimeManager.h"

#include "runtime/Runtime.h"

#include <optional>

namespace game {
namespace {

// All in milliseconds.
class FrameClock : public rt::Owner {
public:
    void update()
    {
        if (pausedAt) return;
        const double now = rt::runtime().clock->now();
        if (!first) first = previous = now;
        // First frame at 1000, a pause from 4000 to 6000, now 7000: 7000 - 1000 - 2000 gives 4000.
        sinceFirst = now - *first - paused;
        sincePrevious = now - previous;
        previous = now;
    }

    std::optional<double> first;
    double previous = 0;
    double sinceFirst = 0;
    double sincePrevious = 0;
    std::optional<double> pausedAt;
    double paused = 0;
};

std::unique_ptr<FrameClock> frameClock = std::make_unique<FrameClock>();

} // namespace

void TimeManager::init(rt::EventDispatcher& frames)
{
    frameClock = std::make_unique<FrameClock>();
    frames.addEventListener("enterFrame", frameClock.get(), &FrameClock::update);
}

double TimeManager::ellapsedTime() { return frameClock->sincePrevious / 1000; }
double TimeManager::frameTime() { return frameClock->sinceFirst / 1000; }

void TimeManager::pause()
{
    if (!frameClock->pausedAt) frameClock->pausedAt = rt::runtime().clock->now();
}

void TimeManager::resume()
{
    if (!frameClock->pausedAt) return;
    const double now = rt::runtime().clock->now();
    frameClock->paused += now - *frameClock->pausedAt;
    // Without this the next frame's sincePrevious would include the whole pause.
    frameClock->previous = now;
    frameClock->pausedAt.reset();
}

} // namespace game
