// A small room with everything in it: backgrounds, lost contexts, and what a frame costs.
#include "CountedMemory.h"
#include "RendererFixture.h"

#include "game/Renderer/ATFData.h"
#include "game/Renderer/HWBG2.h"
#include "game/Renderer/HWDispayObject.h"
#include "game/Renderer/HWToolTip.h"
#include "game/Renderer/SharedSpriteRenderableSprite.h"
#include "game/Renderer/Stage3DAllocator.h"

using namespace game;

namespace {

// A plain picture of 2 x 2 pixels in an uncompressed container.
ATFData levels(std::uint32_t rgb)
{
    // After the signature, byte 6 is the format and the last three are the powers of two for width
    // and height and the number of textures: 2^1 x 2^1, one texture. Sixteen bytes of pixels
    // follow.
    rt::Bytes bytes{'A', 'T', 'F', 0, 0, 0, 0, 1, 1, 1};
    for (int i = 0; i < 4; ++i)
        for (const std::uint32_t byte : {rgb >> 16, rgb >> 8, rgb, 255U})
            bytes.push_back(static_cast<std::uint8_t>(byte));
    return ATFData(std::make_shared<const rt::Bytes>(std::move(bytes)));
}

class RoomTest : public RendererTest {
protected:
    // An object as rooms have them: a texture on the unit quad.
    class Tree : public IHWRenderable {
    public:
        Tree(const rt::Image& image, rt::Point place) : mSprite(image, 0, 0, false, "tree"), mPlace(place) {}
        void render() override
        {
            HardwareRoomDisplay& renderer = *HardwareRoomDisplay::instance();
            const auto world = rt::Matrix4::translation(mPlace.x, mPlace.y);
            // A tree out of view costs no draw call; 8 x 8 is the size of its picture.
            if (!renderer.isSpriteInFrustrum(world, 8, 8)) return;
            renderer.drawSprite(*renderer.programs().spriteProgramCompressedAlpha, *mSprite.texture.stage3DTexture,
                                mSprite.spriteSheetConstants, world, HWColorEffects::queue);
        }
        void dispose() override { mSprite.dispose(); }

    private:
        SharedSpriteRenderableSprite mSprite;
        rt::Point mPlace;
    };

    void enterRoom()
    {
        // The old objects go before the new ones are made, so entering a room again replaces them
        // and the statistics can come out equal.
        trees.clear();
        tooltips.clear();
        ATFData picture = levels(0x80A060);
        renderer().setBackgroundFromATFData(picture, 2, 2, {4, 4}, 24);
        renderer().background()->setRoomTileSize(2, 2);
        // The two pictures are temporaries and live until the end of this call.
        renderer().setPrivateRoomTile(bitmap(8, 4, 0x404040).get(), bitmap(8, 4, 0x606060).get());
        const ATFData front = levels(0x203010);
        renderer().setForeground(&front, {0, 40}, 4);
        std::vector<IHWRenderable*> world;
        for (int i = 0; i < 8; ++i) {
            // Eight trees from (0, 0) to (42, 21) overlap one another, in three colours that take
            // turns, so a changed drawing order would show in the picture.
            trees.push_back(
                std::make_unique<Tree>(*bitmap(8, 8, 0x107020u + 0x100000u * (i % 3)), rt::Point{i * 6., i * 3.}));
            world.push_back(trees.back().get());
        }
        // The renderer gets bare pointers; the trees remain the property of the fixture.
        renderer().setObjects(world);
        for (const int layer : {0, 1, 2, 3}) {
            tooltips.push_back(std::make_unique<HWToolTip>(*box({-3, -4, 6, 4}, 0x2040E0), layer));
            tooltips.back()->setPos(10 * layer, 20);
        }
    }
    // Draws a new frame and returns its bytes, so that whole pictures can be compared.
    std::vector<std::uint8_t> picture()
    {
        renderer().render();
        return context().readPresented().pixels;
    }

    std::vector<std::unique_ptr<Tree>> trees;
    std::vector<std::unique_ptr<HWToolTip>> tooltips;
};

TEST_F(RoomTest, LostContextsLeakNothingAndThePictureComesBackWhole)
{
    // Taken before anything of the room exists, as the level to which the end must return.
    const HWStatistics empty = HardwareRoomDisplay::stats;
    enterRoom();
    auto panel = std::make_unique<HWDispayObject>(*box({0, 0, 30, 10}, 0xE0C080));
    renderer().ScreenObjects().addObjectToLayer(panel.get()); // of the interface: nobody makes it anew
    const auto before = picture();
    // Read after a frame has been drawn, as in the loop below, so that anything made while drawing
    // is counted on both sides.
    const HWStatistics full = HardwareRoomDisplay::stats;
    for (int i = 0; i < 100; ++i) {
        loseContext();
        enterRoom();
        // ASSERT rather than EXPECT: the first round that differs ends the test instead of
        // repeating itself up to a hundred times.
        ASSERT_EQ(picture(), before);
        ASSERT_EQ(HardwareRoomDisplay::stats, full);
    }
    trees.clear();
    tooltips.clear();
    panel.reset();
    // The renderer holds resources as well, so it too must go before the comparison.
    HardwareRoomDisplay::setInstance(nullptr);
    EXPECT_EQ(HardwareRoomDisplay::stats, empty);
}

TEST_F(RoomTest, AFrameAllocatesNothing)
{
    enterRoom();
    HWDispayObject panel(*box({0, 0, 30, 10}, 0xE0C080));
    renderer().ScreenObjects().addObjectToLayer(&panel);
    renderer().isAtMinZoom = false;
    // Filled before the counting starts, since push_back allocates.
    std::vector<IHWRenderable*> world;
    for (const auto& tree : trees) world.push_back(tree.get());
    const auto frame = [&] {
        // The background moves by a pixel each time, so the frames measured are not mere
        // repetitions of a still picture.
        renderer().setBgX(renderer().bgX() - 1);
        renderer().setObjects(world);
        renderer().render();
    };
    for (int i = 0; i < 3; ++i) frame(); // the driver makes its shaders
    // Counted only after the first frames, so that what is allocated once doesn't matter.
    const std::size_t before = allocationsSoFar();
    for (int i = 0; i < 10; ++i) frame();
    EXPECT_EQ(allocationsSoFar() - before, 0u);
}

class FloorTest : public RoomTest {
protected:
    static constexpr std::uint32_t NEAR = 0x404040, FAR = 0x606060;

    void setFloor()
    {
        ATFData picture = levels(0x80A060);
        renderer().setBackgroundFromATFData(picture, 2, 2, {20, 4}, 1); // the top corner of the room's floor
        renderer().background()->setRoomTileSize(2, 2);
        renderer().setPrivateRoomTile(bitmap(8, 4, NEAR).get(), bitmap(8, 4, FAR).get());
    }
    // The switches are static and would otherwise stay on for the tests that follow, also when a
    // test ends early.
    ~FloorTest() override { EnableFeatures::RenderPrivateRoomTiles = EnableFeatures::useTileBasedBackground = false; }
};

// The tiles are whole rectangles here, so each covers half of those a row above.
TEST_F(FloorTest, TilesSurroundThePrivateRoomInTheSamePatternEachTime)
{
    setFloor();
    const auto without = picture();
    EnableFeatures::RenderPrivateRoomTiles = true;
    const auto with = picture();
    EXPECT_NE(with, without);
    // The floor is built a second time from the same data and has to give the same pattern, byte
    // for byte.
    setFloor();
    EXPECT_EQ(picture(), with);
    int near = 0, far = 0;
    renderer().setBgX(32);
    renderer().setBgY(10);
    renderer().render();
    const rt::BitmapData shown(context().readPresented());
    // Samples every second row and every fourth column, finer than the tiles of 8 x 4 pixels.
    for (int y = 1; y < HEIGHT; y += 2)
        for (int x = 1; x < WIDTH; x += 4) {
            near += shown.getPixel(x, y) == NEAR;
            far += shown.getPixel(x, y) == FAR;
        }
    EXPECT_GT(near, 0);
    // A quarter means three of the second kind for one of the first; asking for more than two
    // leaves room for an uneven share in the visible part.
    EXPECT_GT(far, 2 * near) << "a quarter of the tiles is of the first kind";
    // Takes coordinates of the room: the camera was moved by (32, 10), so (20, 5) is read at (52,
    // 15).
    const auto isFloor = [&](int x, int y) {
        const std::uint32_t rgb = shown.getPixel(32 + x, 10 + y);
        return rgb == NEAR || rgb == FAR;
    };
    EXPECT_TRUE(isFloor(20, 5));
    EXPECT_FALSE(isFloor(20, 7)) << "the room itself";
    EXPECT_FALSE(isFloor(20, 9)) << "the room itself";
    EXPECT_TRUE(isFloor(20, 11));
    // Without pictures there is no floor, even though the switch is still on. The camera goes back
    // to 0 because the picture to compare with was taken there.
    renderer().setPrivateRoomTile(nullptr, nullptr);
    renderer().setBgX(0);
    renderer().setBgY(0);
    EXPECT_EQ(picture(), without);
}

TEST_F(FloorTest, ATileBasedRoomIsDrawnAroundTheCameraWithoutItsPicture)
{
    setFloor();
    EnableFeatures::useTileBasedBackground = true;
    // The switch is already on here, but the room isn't private; the end of the test expects this
    // same picture again.
    const auto publicRoom = picture();
    renderer().isPrivate = true;
    EXPECT_EQ(shownAt(20, 5), NEAR);
    EXPECT_EQ(shownAt(20, 1), FAR);
    EXPECT_EQ(shownAt(2, 14), FAR);
    EXPECT_EQ(shownAt(WIDTH - 1, HEIGHT - 1), FAR);
    // The camera goes 60 tile widths and 70 tile heights away, far beyond the room's 2 x 2 tiles.
    renderer().setBgX(-8 * 60);
    renderer().setBgY(-4 * 70);
    EXPECT_EQ(shownAt(5, 2), FAR) << "the floor has no end";
    renderer().isPrivate = false;
    renderer().setBgX(0);
    renderer().setBgY(0);
    EXPECT_EQ(picture(), publicRoom);
}

} // namespace
