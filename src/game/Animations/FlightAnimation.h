#pragma once

#include "game/Animations/Curve.h"
#include "game/Animations/IAnimation.h"
#include "game/Animations/Tween.h"

#include <functional>
#include <memory>

namespace rt {
class DisplayObjectContainer;
class MovieClip;
} // namespace rt

namespace game {

// A clip flies over the interface to its place, and goes. Clips that signal "AnimationDone" may
// show their arrival before.
class FlightAnimation : public IAnimation {
public:
    struct Flight {
        Curve way; // in the layer's coordinates
        Tween::Ease ease;
        double alpha; // at its end
        bool showsArrival;
        double delaySeconds = 0;
        std::function<void()> onArrival{};
    };
    // The clip is moved onto the layer.
    FlightAnimation(std::shared_ptr<rt::MovieClip> clip, std::shared_ptr<rt::DisplayObjectContainer> layer,
                    const Flight& flight);
    ~FlightAnimation() override;

private:
    void arrive();

    std::shared_ptr<rt::MovieClip> mClip;
    std::shared_ptr<rt::DisplayObjectContainer> mLayer;
    Tween mTween;
};

} // namespace game
