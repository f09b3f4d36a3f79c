#pragma once

#include "runtime/display/Geometry.h"

#include <memory>

namespace rt {

class Runtime;

// Where the game is shown: a window or a picture in memory, with a current OpenGL ES 3 context.
class Window {
public:
    virtual ~Window() = default;
    virtual int width() const = 0; // of the picture, in pixels
    virtual int height() const = 0;
    virtual bool isShown() const { return true; }  // false while minimised or hidden
    virtual bool takeUncovered() { return false; } // the system has lost what was shown, since the last call

    // Hands on what the player did since the last time; `toStage` turns pixels into stage coordinates.
    virtual void deliverInput(Runtime& runtime, const Matrix2D& toStage) {}
    virtual void swap() {}
    virtual void hide() {}
};

// A window on the screen. Throws std::runtime_error saying what is missing.
std::unique_ptr<Window> openWindow(Runtime& runtime);
// No screen needed: for tests and journeys.
std::unique_ptr<Window> makeOffscreenWindow(int width, int height);

} // namespace rt
