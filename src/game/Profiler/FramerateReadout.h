#pragma once

#include "runtime/display/TextField.h"

#include <array>

namespace game {

// Frame rate, memory and processor use in large letters. The options window's hidden switch
// shows and hides it.
class FramerateReadout : public rt::TextField {
public:
    FramerateReadout();
    void toggle() { setVisible(!visible()); }
    void update(unsigned frame); // each frame; does nothing while hidden

private:
    void sampleUse();

    std::array<int, 10> mFrames{}; // durations, ms
    bool mStarted = false;
    double mLastFrame = 0;
    std::string mUse;
    double mLastProcessorTime = 0;
    double mLastSample = 0;
};

} // namespace game
