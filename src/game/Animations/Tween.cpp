#include "game/Animations/Tween.h"

#include "game/UIUtilities/TimeManager.h"
#include "game/utils/GlobalEvents.h"

#include <cmath>

namespace game {

void Tween::start(double seconds, Ease ease, Step step, double delaySeconds)
{
    mSeconds = seconds;
    mElapsed = -delaySeconds;
    mEase = ease;
    mStep = std::move(step);
    GlobalEvents::addEventListener("enterFrame", this, &Tween::onFrame);
}

void Tween::stop()
{
    mStep = nullptr;
    GlobalEvents::removeEventListener("enterFrame", this, &Tween::onFrame);
}

void Tween::onFrame()
{
    mElapsed += TimeManager::ellapsedTime();
    if (mElapsed < 0) return;
    const Step step = mStep; // it may start the next change, or end this object
    const double left = mElapsed < mSeconds ? 1 - mElapsed / mSeconds : 0;
    const double part = 1 - std::pow(left, mEase);
    if (part == 1) stop(); // also a hair's breadth before the end: nobody is told twice
    step(part);
}

} // namespace game
