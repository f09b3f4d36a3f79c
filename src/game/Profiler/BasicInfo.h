#pragma once

#include "runtime/display/DisplayObjectContainer.h"

namespace rt {
class TextField;
}

namespace game {

// A small panel with the frame rate, the memory in use, also on the GPU, and the version.
class BasicInfo : public rt::Sprite {
public:
    BasicInfo();

private:
    std::shared_ptr<rt::TextField> addBox(double top, double height, std::uint32_t background, const char* text);
    void update();

    std::shared_ptr<rt::TextField> mVersion;
    std::shared_ptr<rt::TextField> mFrameRate;
    std::shared_ptr<rt::TextField> mMemory;
    std::shared_ptr<rt::TextField> mGpuMemory;
    int mFrames = 0;
    double mLastUpdate = 0; // ms
};

} // namespace game
