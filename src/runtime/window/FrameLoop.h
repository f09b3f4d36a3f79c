#pragma once

#include "runtime/display/Geometry.h"
#include "runtime/display/Image.h"
#include "runtime/gpu/GlPicture.h"

#include <functional>
#include <memory>

namespace rt {

class AtlasPainter;
class GlStage3D;
class Runtime;
class Window;

// Runs the game in a window, frame by frame: input, timers and results, the stage's frame,
// then the picture: what the GPU context published last, and the display tree over it. What hasn't
// changed isn't drawn again.
class FrameLoop {
public:
    // Gives the runtime its Stage3D for as long as this lives.
    FrameLoop(Runtime& runtime, std::unique_ptr<Window> window);
    ~FrameLoop();

    void runFrame();
    void run();                                          // frames at the stage's rate until the game exits
    void runUnseen(const std::function<bool()>& isDone); // without window and frames

    Image screenshot(); // the whole window as it was drawn last
    const AtlasPainter& painter() const { return *mPainter; }

private:
    Rect stageArea() const; // in the window: as large as fits, centred
    bool compose();         // the picture, where it has changed; false when it hasn't
    void fillWindow();

    Runtime& mRuntime;
    std::unique_ptr<Window> mWindow; // first in, last out: its context is everyone's
    std::shared_ptr<GlStage3D> mStage3D;
    std::unique_ptr<AtlasPainter> mPainter;
    GlPicture mPicture; // of the stage, as it was shown last
};

} // namespace rt
