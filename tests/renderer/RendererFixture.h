/*
 * Sets up the game's renderer on an off-screen GL context and a stepped clock, for tests that
 * compare pixels and resource counts. The constructor requests a context, lets the loop deliver it
 * and hands it to a fresh renderer, which is installed as the global instance. Tests reach it
 * through renderer() and context(), and loseContext() puts a new context under the same renderer.
 * The destructor takes the instance away again.
 */
#pragma once

#include "game/Renderer/HWBackground.h"
#include "game/Renderer/HWPrograms.h"
#include "game/Renderer/HWRD2.h"
#include "game/utils/EnableFeatures.h"
#include "runtime/Runtime.h"
#include "runtime/display/Bitmap.h"
#include "runtime/display/Stage.h"
#include "runtime/gpu/GlStage3D.h"
#include "runtime/gpu/OffscreenGl.h"

#include <gmock/gmock.h>

// The game's renderer, drawing off screen.
class RendererTest : public testing::Test, public rt::Owner {
protected:
    static constexpr int WIDTH = 64, HEIGHT = 48;

    // Lets a test choose between private and public room by a flag.
    struct Renderer : game::HWRD2 {
        bool isPrivate = false;
        bool inPrivateRoom() const override { return isPrivate; }
    };

    RendererTest()
    {
        rt::setLogSink([](std::string_view) {});
        stage3D.requestContext3D();
        // The context arrives through the loop, so this has to run before context3D() is handed
        // on.
        runtime.loop->runDue();
        game::HardwareRoomDisplay::setInstance(std::make_unique<Renderer>());
        renderer().setContex3D(*stage, *stage3D.context3D());
    }
    ~RendererTest() override
    {
        // Runs before the members are destroyed, so the renderer ends while the GL context and the
        // loop still exist.
        game::HardwareRoomDisplay::setInstance(nullptr);
        rt::setLogSink(nullptr);
    }

    // Only the renderer gets the new context; what a room had made in the old one the test must
    // make anew.
    void loseContext()
    {
        stage3D.loseContext();
        runtime.loop->runDue();
        renderer().setContex3D(*stage, *stage3D.context3D());
    }

    // The cast holds only as long as the installed instance is the one from the constructor.
    Renderer& renderer() { return static_cast<Renderer&>(*game::HardwareRoomDisplay::instance()); }
    rt::Context3D& context() { return *renderer().context3D(); }

    // What a frame shows at a pixel, 0xRRGGBB.
    std::uint32_t shownAt(int x, int y)
    {
        renderer().render();
        return rt::BitmapData(context().readPresented()).getPixel(x, y);
    }

    static std::shared_ptr<const rt::Image> bitmap(int width, int height, std::uint32_t rgb)
    {
        rt::BitmapData data(width, height);
        data.fillRect({0, 0, double(width), double(height)}, rgb, 1);
        return data.image();
    }
    static std::shared_ptr<rt::Shape> box(const rt::Rect& rect, std::uint32_t rgb)
    {
        auto shape = std::make_shared<rt::Shape>();
        shape->drawRect(rect, rgb);
        return shape;
    }

    // The order of the members matters: the clock and the 3D stage refer to the runtime, which
    // must be made first and destroyed last.
    rt::Runtime runtime{rt::Settings(), std::make_unique<rt::SteppedClock>()};
    rt::SteppedClock& clock = static_cast<rt::SteppedClock&>(*runtime.clock);
    rt::OffscreenGl gl{WIDTH, HEIGHT};
    rt::GlStage3D stage3D{*runtime.loop};
    std::shared_ptr<rt::Stage> stage = std::make_shared<rt::Stage>(WIDTH, HEIGHT);
};
