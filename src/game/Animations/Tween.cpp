#include "game/Animations/Tween.h"

#include "game/UIUtilities/TimeManager.h"
#include "game/utils/GlobalEvents.h"

namespace game {

void Tween::start(double seconds, Step step)
{
    mSeconds = seconds;
    mElapsed = 0;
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
    const Step step = mStep; // it may start the next change, or end this object
    const bool isLast = mElapsed >= mSeconds;
    const double left = isLast ? 0 : 1 - mElapsed / mSeconds;
    if (isLast) stop();
    step(1 - left * left);
}

} // namespace game
