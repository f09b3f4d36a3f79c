#pragma once

#include "runtime/Runtime.h"
#include "runtime/display/MovieClip.h"
#include "runtime/loop/Clock.h"
#include "runtime/window/FrameLoop.h"

#include <memory>
#include <string>
#include <vector>

namespace gallery {

struct Device {
    const char* name;
    int width, height;
};

// The game's screen on one device, without the game: its layers, texts and art.
class Gallery {
public:
    Gallery(const Device& device, const std::string& world, rt::Path pictures);
    ~Gallery();

    void showSymbols(); // each by itself, as a window
    void showControls();
    void showPhoneList(); // drawn on the GPU

    // What doesn't fit: texts in their fields, windows on the screen.
    const std::vector<std::string>& faults() const { return mFaults; }

private:
    void showSplash();
    std::shared_ptr<const rt::ClipDefinition> art(const std::string& file) const; // of this folder
    void show(const std::string& name, const std::shared_ptr<rt::MovieClip>& clip);
    void pass(double ms);
    void take(const std::string& name);
    void checkTexts(const std::string& name, const rt::DisplayObject& node);

    Device mDevice;
    rt::Path mPictures;
    std::unique_ptr<rt::Runtime> mRuntime;
    std::unique_ptr<rt::FrameLoop> mFrames;
    std::vector<std::string> mFaults;
};

} // namespace gallery
