#pragma once

#include "runtime/events/Owner.h"

#include <functional>

namespace game {

// A change over time, moved on by the game's frames. Ends with its owner.
class Tween : public rt::Owner {
public:
    using Step = std::function<void(double part)>; // of the way; 1 in the last step
    // 1: even speed; higher: begins faster and ends softer.
    enum Ease { LINEAR = 1, QUADRATIC_OUT, CUBIC_OUT };

    // Replaces a change that is still under way.
    void start(double seconds, Ease ease, Step step, double delaySeconds = 0);
    void stop();

private:
    void onFrame();

    double mSeconds = 0;
    double mElapsed = 0;
    Ease mEase = LINEAR;
    Step mStep;
};

} // namespace game
