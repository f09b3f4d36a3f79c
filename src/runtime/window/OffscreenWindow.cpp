/*
 * Gives the game a picture in memory to draw in: the OpenGL object is made with the window and in
 * its size, while swapping, input and visibility keep the defaults of Window.
 */
#include "runtime/gpu/OffscreenGl.h"
#include "runtime/window/Window.h"

namespace rt {
namespace {

class OffscreenWindow : public Window {
public:
    OffscreenWindow(int width, int height) : mWidth(width), mHeight(height), mGl(width, height) {}
    int width() const override { return mWidth; }
    int height() const override { return mHeight; }

private:
    int mWidth, mHeight;
    OffscreenGl mGl;
};

} // namespace

std::unique_ptr<Window> makeOffscreenWindow(int width, int height)
{
    return std::make_unique<OffscreenWindow>(width, height);
}

} // namespace rt
