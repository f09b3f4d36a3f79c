/*
 * Drives the game in its window: run() times the frames and lets timers and posted work run
 * between them, runFrame() does one frame. compose() keeps the picture in a framebuffer of its own
 * and redraws only the changed areas; fillWindow() copies it into the window. The copy and the
 * swap are left out when neither the picture is new nor the window was uncovered. stageArea() is
 * the common measure for input, drawing and copying, so that they agree on where the stage lies.
 */
#include "runtime/window/FrameLoop.h"

#include "runtime/Runtime.h"
#include "runtime/display/Stage.h"
#include "runtime/gpu/AtlasPainter.h"
#include "runtime/gpu/GlContext3D.h"
#include "runtime/gpu/GlStage3D.h"
#include "runtime/window/Window.h"

#include <algorithm>

namespace rt {

FrameLoop::FrameLoop(Runtime& runtime, std::unique_ptr<Window> window)
    : mRuntime(runtime),
      mWindow(std::move(window)),
      mStage3D(std::make_shared<GlStage3D>(*runtime.loop)),
      mPainter(std::make_unique<AtlasPainter>())
{
    mRuntime.stage3D = mStage3D;
}

FrameLoop::~FrameLoop()
{
    // Closed explicitly, as others may still hold it. The window's context exists until the
    // members are destroyed, after this body.
    mStage3D->close();
    mRuntime.stage3D.reset();
}

Rect FrameLoop::stageArea() const
{
    // A stage of 800 by 600 in a window of 1920 by 1080 gets the scale 1.8, so 1440 by 1080 at x =
    // 240. Sizes and corner are whole pixels, and a size is at least 1, because runFrame() divides
    // by it.
    const double width = mRuntime.stage->stageWidth(), height = mRuntime.stage->stageHeight();
    const double scale = std::min(mWindow->width() / width, mWindow->height() / height);
    const double shownWidth = std::max(1.0, std::round(width * scale));
    const double shownHeight = std::max(1.0, std::round(height * scale));
    return {std::floor((mWindow->width() - shownWidth) / 2), std::floor((mWindow->height() - shownHeight) / 2),
            shownWidth, shownHeight};
}

void FrameLoop::runFrame()
{
    const Rect area = stageArea();
    const Stage& stage = *mRuntime.stage;
    // From window to stage: first the area's corner is taken off, then the scale. With the numbers
    // above, x = 960 becomes 720 and then 400, the middle of the stage.
    mWindow->deliverInput(
        mRuntime, Matrix2D::translation(-area.x, -area.y)
                      .then(Matrix2D::scaling(stage.stageWidth() / area.width, stage.stageHeight() / area.height)));
    mRuntime.loop->runDue(Loop::FRAME_LIMIT_MS);
    mRuntime.stage->runFrame();
    // The game goes on in a hidden window; only the drawing is left out.
    if (!mWindow->isShown()) return;
    const bool isNew = compose();
    // takeUncovered() comes first so that it is called even when the picture is new.
    if (!mWindow->takeUncovered() && !isNew) return;
    fillWindow();
    mWindow->swap();
}

bool FrameLoop::compose()
{
    const Rect area = stageArea();
    const int width = static_cast<int>(area.width), height = static_cast<int>(area.height);
    mPainter->begin(width, height);
    mRuntime.stage->drawNode(
        *mPainter, Matrix2D::scaling(width / mRuntime.stage->stageWidth(), height / mRuntime.stage->stageHeight()), {});

    GlContext3D* context = mStage3D->gl();
    // What the painter and the GPU context changed is joined, since the one lies over the other: a
    // change in either needs both drawn again there.
    Areas changes = mPainter->changes();
    if (context) changes.add(context->takeChanges(width, height));
    if (changes.isEmpty()) return false;

    mPicture.resize(width, height);
    mPicture.clear(changes);
    // The context's picture goes below, so it must come before the painter's.
    if (context) context->showPresented(mPicture, changes);
    mPainter->end(mPicture.framebuffer, changes);
    return true;
}

void FrameLoop::fillWindow()
{
    const Rect area = stageArea();
    // OpenGL counts y from below: an area from 100 to 800 in a window 1000 high has its top at 900
    // and its bottom at 200. Handing top before bottom to the blit turns the picture over.
    const auto left = static_cast<GLint>(area.x), right = static_cast<GLint>(area.right());
    const auto bottom = mWindow->height() - static_cast<GLint>(area.bottom()),
               top = mWindow->height() - static_cast<GLint>(area.y);
    glBindFramebuffer(GL_FRAMEBUFFER, 0);
    // The bars beside the picture aren't covered by the copy.
    if (mPicture.width < mWindow->width() || mPicture.height < mWindow->height()) {
        glClearColor(0, 0, 0, 1);
        glClear(GL_COLOR_BUFFER_BIT);
    }
    // Only the reading side is changed; drawing still goes to the window, bound above.
    glBindFramebuffer(GL_READ_FRAMEBUFFER, mPicture.framebuffer);
    glBlitFramebuffer(0, 0, mPicture.width, mPicture.height, left, top, right, bottom, GL_COLOR_BUFFER_BIT, GL_NEAREST);
}

void FrameLoop::run()
{
    // A screen that refreshes at the same rate holds the swap until then, so a frame may start
    // a little early; one that comes late doesn't hurry the next.
    constexpr double EARLY_MS = 2;
    double next = mRuntime.clock->now();
    while (!mRuntime.exitRequested) {
        const double wait = next - EARLY_MS - mRuntime.clock->now();
        if (wait <= 0) {
            // At 60 frames a second, a frame due at 100 and begun at 98 puts the next at 116.7.
            // One begun only at 150 counts from 148, so missed frames aren't made up for. The rate
            // is clamped, so 0 can't divide. Set before runFrame(), so the frame's own time is
            // part of the interval.
            next = std::max(next, mRuntime.clock->now() - EARLY_MS) +
                   1000 / std::clamp(mRuntime.stage->frameRate, 1.0, 240.0);
            runFrame();
            continue;
        }
        const double timer = mRuntime.loop->untilNextTimer();
        // A negative timer means that none is waiting. A post ends the wait early, so its result
        // needn't wait for the next frame.
        mRuntime.loop->waitForPost(timer >= 0 ? std::min(wait, timer) : wait);
        mRuntime.loop->runDue(Loop::FRAME_LIMIT_MS);
    }
}

void FrameLoop::runUnseen(const std::function<bool()>& isDone)
{
    constexpr double LONGEST_PAUSE_MS = 20;
    mWindow->hide();
    while (!isDone()) {
        // The pause is bounded because isDone may come true without any post.
        mRuntime.loop->waitForPost(LONGEST_PAUSE_MS);
        mRuntime.loop->runDue();
    }
}

Image FrameLoop::screenshot()
{
    // Twice: what was growing until now is sharp then.
    compose();
    compose();
    fillWindow();
    // fillWindow() has left the picture bound for reading; the pixels are to come from the window,
    // which hasn't been swapped since.
    glBindFramebuffer(GL_FRAMEBUFFER, 0);
    const int width = mWindow->width(), height = mWindow->height();
    Image upsideDown(width, height), image(width, height);
    glReadPixels(0, 0, width, height, GL_RGBA, GL_UNSIGNED_BYTE, upsideDown.pixels.data());
    const auto row = static_cast<std::size_t>(width) * 4;
    // OpenGL delivers the lowest row first: with a height of 3, row 0 is taken from row 2.
    for (std::size_t y = 0, last = static_cast<std::size_t>(height) - 1; y <= last; ++y)
        std::copy_n(&upsideDown.pixels[(last - y) * row], row, &image.pixels[y * row]);
    // Each fourth byte is alpha; the window's own says nothing about the image, which is to be
    // opaque.
    for (std::size_t i = 3; i < image.pixels.size(); i += 4) image.pixels[i] = 255;
    return image;
}

} // namespace rt
