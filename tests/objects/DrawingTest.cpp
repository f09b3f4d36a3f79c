/*
 * Renders one served object off screen and reads back single pixels or the number of draw calls,
 * to pin down how placement, queue, gloom, hiding, mirroring and zoom change what is drawn.
 * square() serves the art, lets it load, places the object and hands it to the renderer. Each
 * shownAt() renders anew, so a flag set between two reads shows in the second.
 */
#include "ObjectsFixture.h"

#include "runtime/gpu/GlContext3D.h"

using namespace game;

namespace {

constexpr std::uint32_t GREY = 0x808080;

class DrawingTest : public ObjectsTest {
protected:
    // A grey square of 4 pixels whose top corner of its tile lies at the given point.
    std::shared_ptr<Thing> square(rt::Point place, const std::string& more = "")
    {
        // With the marker at -42 the picture starts exactly at the place: for {10, 10} it fills
        // columns 10 to 13, and 9 stays white.
        serveClip("box", more, R"svg(<g id="t" transform="translate(-42 0)"/>)svg");
        servePicture("box.0", GREY);
        serve("box.shadow.atf", texture(0x202020, 3));
        auto box = thing("box");
        run();
        box->setPosition(place.x, place.y);
        shown = {box.get()};
        renderer().setObjects(shown);
        return box;
    }
    std::vector<IHWRenderable*> shown;
};

TEST_F(DrawingTest, PlacementIsShownBeforeTheQueueAndTheQueueBeforeTheGloom)
{
    const auto box = square({10, 10});
    EXPECT_EQ(shownAt(11, 11), GREY);
    EXPECT_EQ(shownAt(15, 11), 0xFFFFFF);
    box->mIsUnderGloom = true;
    EXPECT_EQ(shownAt(11, 11), 0x404040);
    box->mIsInQueue = true;
    const std::uint32_t queued = shownAt(11, 11);
    EXPECT_GT(queued, 0xA00000); // half seen through
    box->mIsHighlighted = true;
    EXPECT_GT(shownAt(11, 11), GREY);
    EXPECT_NE(shownAt(11, 11), queued);
    box->mIsHighlighted = false;
    // Queue and gloom are still set here, so the tint of a refused or allowed place must win over
    // both until objectPlaced().
    box->setPlacementEnabled(false);
    EXPECT_EQ(shownAt(11, 11) >> 16, 0x80);
    EXPECT_LT(shownAt(11, 11) & 0xFF, 0x30);
    box->setPlacementEnabled(true);
    EXPECT_EQ(shownAt(11, 11) >> 8 & 0xFF, 0xFF);
    box->objectPlaced();
    EXPECT_EQ(shownAt(11, 11), queued);
}

TEST_F(DrawingTest, AHiddenObjectTakesItsShadowAlong)
{
    // The shadow's marker at 20 puts it at 10 + 20 = 30, clear of the picture, so column 31 shows
    // the shadow alone.
    const auto box = square({10, 10}, R"svg(<g id="shadow" transform="translate(20 0)"/>)svg");
    EXPECT_EQ(shownAt(31, 11), 0x202020);
    box->setAlpha(0);
    EXPECT_EQ(shownAt(11, 11), 0xFFFFFF);
    EXPECT_EQ(shownAt(31, 11), 0xFFFFFF);
    box->setAlpha(1);
    box->image()->setVisible(false);
    EXPECT_EQ(shownAt(31, 11), 0xFFFFFF);
}

TEST_F(DrawingTest, MirroredObjectsStayInTheirPlace)
{
    const auto box = square({10, 10});
    box->mVisualScaleX = -1;
    EXPECT_EQ(shownAt(10, 11), GREY);
    EXPECT_EQ(shownAt(13, 11), GREY);
    EXPECT_EQ(shownAt(9, 11), 0xFFFFFF);
}

TEST_F(DrawingTest, OutOfSightNothingIsDrawnOnceZoomedIn)
{
    const auto box = square({10, 10});
    const auto draws = [&] {
        // The matrix holds 2 / width and -2 / height, so dividing again gives back the same size:
        // 2 / 0.03125 = 64.
        const auto& size = renderer().getProjMatrix().m; // a new back buffer is drawn whole
        renderer().context3D()->configureBackBuffer(static_cast<int>(2 / size[0]), static_cast<int>(-2 / size[5]));
        const int before = stage3D.gl()->driverDraws();
        renderer().render();
        return stage3D.gl()->driverDraws() - before;
    };
    const int seen = draws();
    // 500 is far outside the 64 columns, yet at the smallest zoom the object is still drawn; its
    // one draw is saved only when zoomed in.
    box->setX(500);
    EXPECT_EQ(draws(), seen);
    renderer().isAtMinZoom = false;
    EXPECT_EQ(draws(), seen - 1);
    box->setX(10);
    EXPECT_EQ(draws(), seen);
}

} // namespace
