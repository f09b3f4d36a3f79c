#pragma once

#include "runtime/events/Owner.h"

#include <functional>

namespace game {

// A change over time that begins fast and ends softly, moved on by the game's frames. Ends
// with its owner.
class Tween : public rt::Owner {
public:
    using Step = std::function<void(double part)>; // 0 to 1, 1 in the last step

    // Replaces a change that is still under way.
    void start(double seconds, Step step);
    void stop();
    bool isRunning() const { return mStep != nullptr; }

private:
    void onFrame();

    double mSeconds = 0;
    double mElapsed = 0;
    Step mStep;
};

} // namespace game
