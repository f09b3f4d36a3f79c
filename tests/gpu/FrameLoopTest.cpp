/*
 * Runs whole frames in an offscreen window of 200 x 200 with a stage of 100 x 50 and checks the
 * screenshot. A frame lets the loop do what is due, the new GPU context included, then tells the
 * stage, and shows the display tree over the published GPU picture. The fixture steps the clock by
 * hand, so timers fire only when a test advances it.
 */
#include "runtime/window/FrameLoop.h"
#include "Pixel.h"

#include "runtime/display/Bitmap.h"
#include "runtime/display/Stage.h"
#include "runtime/gpu/AtlasPainter.h"
#include "runtime/gpu/Context3D.h"
#include "runtime/window/MakeRuntime.h"
#include "runtime/window/Window.h"

#include <gmock/gmock.h>

using namespace rt;
using testing::ElementsAre;

namespace {

class FrameLoopTest : public testing::Test, public Owner {
protected:
    FrameLoopTest()
    {
        Settings settings;
        settings.set("screenWidth", "100");
        settings.set("screenHeight", "50");
        settings.set("storage", testing::TempDir() + "frame-loop");
        auto stepped = std::make_unique<SteppedClock>();
        // The runtime takes over the clock in the next line, so the pointer for advance() is kept
        // beforehand.
        clock = stepped.get();
        runtime = makeRuntime(settings, std::move(stepped));
        frames = std::make_unique<FrameLoop>(*runtime, makeOffscreenWindow(200, 200));
    }

    // The frame in between delivers the requested context; before it there may be none to
    // configure.
    Context3D& context()
    {
        runtime->stage3D->requestContext3D();
        frames->runFrame();
        runtime->stage3D->context3D()->configureBackBuffer(100, 50);
        return *runtime->stage3D->context3D();
    }
    std::shared_ptr<Shape> box(Rect rect, std::uint32_t rgb, double alpha = 1)
    {
        auto shape = std::make_shared<Shape>();
        shape->drawRect(rect, rgb, alpha);
        return shape;
    }

    SteppedClock* clock = nullptr;
    std::unique_ptr<Runtime> runtime;
    // Refers to the runtime, and being declared after it is destroyed before it.
    std::unique_ptr<FrameLoop> frames;
};

TEST_F(FrameLoopTest, TheDisplayTreeLiesOverThePublishedPictureBetweenBlackBars)
{
    Context3D& gpu = context();
    gpu.clear(0, 0, 1);
    gpu.present();
    gpu.clear(1, 0, 0); // not published
    runtime->stage->addChild(box({0, 0, 50, 10}, 0x00ff00));
    frames->runFrame();
    const Image shown = frames->screenshot(); // the stage fills 200 x 100 in the middle
    EXPECT_EQ(pixel(shown, 0, 49), 0u);
    EXPECT_EQ(pixel(shown, 0, 50), 0x00ff00u);
    EXPECT_EQ(pixel(shown, 99, 69), 0x00ff00u);
    EXPECT_EQ(pixel(shown, 100, 69), 0x0000ffu);
    EXPECT_EQ(pixel(shown, 99, 70), 0x0000ffu);
    EXPECT_EQ(pixel(shown, 199, 149), 0x0000ffu);
    EXPECT_EQ(pixel(shown, 199, 150), 0u);
}

TEST_F(FrameLoopTest, AnErasedPartOfADimmedLayerShowsTheGpuPictureUndimmed)
{
    Context3D& gpu = context();
    gpu.clear(0, 0, 1);
    gpu.present();
    const auto layer = std::make_shared<Sprite>();
    layer->setBlendMode(BlendMode::layer);
    layer->addChild(box({0, 0, 100, 50}, 0, 0.5));
    // Twice as large and 50 pixels lower in the window: columns 40 to 99 and rows 70 to 109. Black
    // at half alpha leaves 0x80 of the blue around it.
    const auto hole = box({20, 10, 30, 20}, 0xffffff);
    hole->setBlendMode(BlendMode::erase);
    layer->addChild(hole);
    runtime->stage->addChild(layer);
    const Image shown = frames->screenshot();
    EXPECT_NEAR(pixel(shown, 10, 60), 0x000080, 1);
    EXPECT_EQ(pixel(shown, 41, 71), 0x0000ffu);
    EXPECT_EQ(pixel(shown, 99, 109), 0x0000ffu);
    EXPECT_NEAR(pixel(shown, 100, 110), 0x000080, 1);
}

TEST_F(FrameLoopTest, AFrameRunsWhatIsDueAndThenTheStage)
{
    std::vector<std::string> order;
    runtime->stage->listen("enterFrame", this, [&](Event&) { order.push_back("frame"); });
    runtime->loop->after(10, this, [&] { order.push_back("timer"); });
    // The timer has 10 to go on a clock that stands still, so this frame adds only "frame".
    frames->runFrame();
    clock->advance(10);
    frames->runFrame();
    EXPECT_THAT(order, ElementsAre("frame", "timer", "frame"));
}

TEST_F(FrameLoopTest, ThePictureComesBackAfterALostContextAndTexturesMayOutliveTheWindow)
{
    const auto texture = context().createTexture(4, 4, TextureFormat::bgra);
    runtime->stage3D->loseContext();
    frames->runFrame();
    ASSERT_FALSE(runtime->stage3D->context3D()->isLost());
    const auto later = context().createTexture(4, 4, TextureFormat::bgra);
    context().clear(0, 1, 0);
    context().present();
    EXPECT_EQ(pixel(frames->screenshot(), 100, 100), 0x00ff00u);
    // The window goes with the frame loop while later is still held here; the upload must then
    // return without harm.
    frames.reset();
    later->upload(Image(4, 4));
}

} // namespace
