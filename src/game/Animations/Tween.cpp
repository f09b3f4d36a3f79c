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
    const bool isLast = mElapsed >= mSeconds;
    const double left = isLast ? 0 : 1 - mElapsed / mSeconds;
    const double part = 1 - std::pow(left, mEase);
    if (isLast) stop();
    step(part);
}

} // namespace game
