// What the player sees of a room when he zooms and pans.
#include "RendererFixture.h"

#include "game/Backend/Configuration/ConfigurationManager.h"
#include "game/Components/RoomManagementComp/Camera/RoomCamera.h"

using namespace game;

namespace {

class CameraTest : public RendererTest {
protected:
    CameraTest()
    {
        ConfigurationManager::setDevice("google");
        runtime.settings.set("screenWidth", "1024");
        runtime.settings.set("screenHeight", "768");
        camera.setRoom({0, 0, 1500, 1100}, {1500, 1100});
    }
    void expectAt(double x, double y)
    {
        EXPECT_NEAR(renderer().bgX(), x, 0.01);
        EXPECT_NEAR(renderer().bgY(), y, 0.01);
        // bgX() is in unscaled room units, while the clips sit in stage pixels: -170.67 at zoom
        // 1.5 puts them at -256.
        EXPECT_EQ(clips->x(), renderer().bgX() * renderer().worldScale) << "clips stay with the picture";
        EXPECT_EQ(clips->scaleX(), renderer().worldScale);
    }

    std::shared_ptr<rt::Sprite> clips = std::make_shared<rt::Sprite>();
    RoomCamera camera{clips};
};

TEST_F(CameraTest, StaysInsideTheRoom)
{
    camera.pan(500, 500);
    expectAt(0, 0);
    camera.pan(-5000, -5000);
    // The far corner: 1024 - 1500 = -476 and 768 - 1100 = -332.
    expectAt(-476, -332);
    camera.zoom(0.1);
    // The larger of 1024 / 1500 = 0.683 and 768 / 1100 = 0.698, so the room fills the screen both
    // ways.
    EXPECT_NEAR(renderer().worldScale, 0.698, 0.001);
    EXPECT_TRUE(renderer().isAtMinZoom);
    camera.zoom(9);
    EXPECT_EQ(renderer().worldScale, EnableFeatures::maxScale);
    EXPECT_FALSE(renderer().isAtMinZoom);
    runtime.settings.set("screenWidth", "3000"); // larger than the room at its largest
    camera.zoom(9);
    // Filling the screen goes before maxScale: 3000 / 1500 = 2.
    EXPECT_EQ(renderer().worldScale, 2);
}

TEST_F(CameraTest, ZoomsAboutThePointer)
{
    camera.zoom(1.5, {512, 384});
    // The room point under the pointer stays put: (512 - 512 * 1.5) / 1.5 = -170.67, and (384 -
    // 576) / 1.5 = -128.
    expectAt(-170.67, -128);
    camera.zoom(1, {512, 384});
    expectAt(0, 0);
}

} // namespace
