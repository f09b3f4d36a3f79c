#pragma once

namespace game {

// The screen size by which lists on the GPU decide what is near the screen.
class HWConfiguration {
public:
    static void setResolution(double width, double height) { mWidth = width, mHeight = height; }
    static double screenWidth() { return mWidth; }
    static double screenHeight() { return mHeight; }

private:
    static inline double mWidth = 0, mHeight = 0;
};

} // namespace game
