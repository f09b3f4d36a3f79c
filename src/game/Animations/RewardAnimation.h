#pragma once

#include "game/Animations/IAnimation.h"
#include "game/Animations/Tween.h"
#include "runtime/display/Geometry.h"

#include <functional>
#include <memory>

namespace rt {
class MovieClip;
}

namespace game {

// A piece of loot jumps out of an object and lands beside it. The piece belongs to whoever
// dropped it.
class RewardAnimation : public IAnimation {
public:
    using OnComplete = std::function<void(const std::shared_ptr<rt::MovieClip>&)>;

    RewardAnimation(std::shared_ptr<rt::MovieClip> clip, double delaySeconds, OnComplete onComplete);

private:
    rt::Point landingPoint() const;
    void land();

    std::shared_ptr<rt::MovieClip> mClip;
    OnComplete mOnComplete;
    double mScaleY;
    Tween mAppearing, mFlight;
};

} // namespace game
