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
    using Clip = std::shared_ptr<rt::MovieClip>;
    using Layer = std::shared_ptr<rt::DisplayObjectContainer>;
    struct Flight {
        Curve way; // in the layer's coordinates
        Tween::Ease ease;
        double alpha; // at its end
        bool showsArrival;
        double delaySeconds = 0;
        std::function<void()> onArrival{};
    };
    // The clip is moved onto the layer.
    FlightAnimation(Clip clip, Layer layer, const Flight& flight);
    ~FlightAnimation() override;

private:
    void arrive();

    Clip mClip;
    Layer mLayer;
    Tween mTween;
};

} // namespace game
