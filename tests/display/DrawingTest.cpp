/*
 * Draws small trees into a bitmap and checks single pixels, so that transforms, layers, masks and
 * colours are judged by their result. Each test fills the scene, and pixel() then renders it anew,
 * which lets a test change a node and look again. The last test needs no tree and checks the
 * bitmap's own edges.
 */
#include "Fixtures.h"

#include <gtest/gtest.h>

using namespace rt;

namespace {

constexpr std::uint32_t RED = 0xffff0000, GREEN = 0xff00ff00, BLUE = 0xff0000ff, CLEAR = 0;

class Drawn : public testing::Test {
protected:
    Sprite scene;
    // Each call draws into a new bitmap of 40 by 40, so nothing is left over from an earlier look.
    std::uint32_t pixel(double x, double y, const Matrix2D& matrix = {})
    {
        BitmapData picture(40, 40);
        picture.draw(scene, matrix);
        return picture.getPixel32(x, y);
    }
};

TEST_F(Drawn, ABitmapIgnoresTheNodesOwnPlaceAndLook)
{
    scene.addChild(rectangle(-10, -10, 20, 20, 0xff0000));
    scene.setPosition(500, 500);
    scene.setScale(3);
    scene.setVisible(false);
    // The square from -10 to 10 is moved by the matrix to 0 to 20, so 19 is the last red pixel.
    // The scene's own position, scale and visibility play no part.
    EXPECT_EQ(pixel(19, 19, Matrix2D::translation(10, 10)), RED);
    EXPECT_EQ(pixel(20, 20, Matrix2D::translation(10, 10)), CLEAR);
}

TEST_F(Drawn, AnEraserOpensOnlyItsOwnLayer)
{
    scene.addChild(rectangle(0, 0, 40, 40, 0x0000ff));
    const auto layer = std::make_shared<Sprite>();
    const auto eraser = rectangle(10, 10, 10, 10);
    // Without a layer of its own the eraser would reach the blue below as well. At 12 the red is
    // gone and the blue shows; the green is drawn after the eraser and so stays.
    layer->setBlendMode(BlendMode::layer);
    eraser->setBlendMode(BlendMode::erase);
    layer->addChild(rectangle(0, 0, 30, 30, 0xff0000));
    layer->addChild(eraser);
    layer->addChild(rectangle(15, 15, 5, 5, 0x00ff00));
    scene.addChild(layer);
    EXPECT_EQ(pixel(5, 5), RED);
    EXPECT_EQ(pixel(12, 12), BLUE);
    EXPECT_EQ(pixel(17, 17), GREEN);
}

TEST_F(Drawn, AMaskIsAnOpeningAndIsNotSeenItself)
{
    // The opening covers 5 to 15 in the scene, the masked red 2 to 32. So 4 and 16 lie in the red
    // but outside the opening.
    const auto opening = rectangle(0, 0, 10, 10, 0x00ff00);
    opening->setPosition(5, 5);
    const auto masked = std::make_shared<Sprite>();
    masked->setPosition(2, 2);
    masked->addChild(rectangle(0, 0, 30, 30, 0xff0000));
    masked->setMask(opening);
    scene.addChild(opening);
    scene.addChild(masked);
    scene.addChild(rectangle(30, 30, 5, 5, 0x0000ff));
    EXPECT_EQ(pixel(4, 4), CLEAR);
    EXPECT_EQ(pixel(14, 14), RED);
    EXPECT_EQ(pixel(16, 16), CLEAR);
    EXPECT_EQ(pixel(32, 32), BLUE);
    // Once it is no longer a mask, the opening is drawn like other nodes. The red above it is
    // hidden to let it be seen.
    masked->setMask(nullptr);
    masked->setVisible(false);
    EXPECT_EQ(pixel(14, 14), GREEN);
}

TEST_F(Drawn, ColoursPassDownTheTree)
{
    const auto group = std::make_shared<Sprite>();
    group->addChild(rectangle(0, 0, 10, 10, 0x804020));
    scene.addChild(group);
    group->setColorTransform({.redOffset = 30, .greenOffset = 30, .blueOffset = 30});
    // 30 is 0x1e, so 0x80, 0x40 and 0x20 become 0x9e, 0x5e and 0x3e.
    EXPECT_EQ(pixel(5, 5), 0xff9e5e3eu);
    group->setColorTransform({});
    group->colorAdjustment = {.saturation = -100};
    const std::uint32_t grey = pixel(5, 5);
    EXPECT_EQ(grey & 0xff, grey >> 8 & 0xff);
    EXPECT_EQ(grey & 0xff, grey >> 16 & 0xff);
    // The weighted sum is about 75.3; the tolerance leaves room for rounding.
    EXPECT_NEAR(grey & 0xff, 0.213 * 0x80 + 0.715 * 0x40 + 0.072 * 0x20, 1);
}

TEST(Pixels, OutsideIsZeroAndCoordinatesAreCut)
{
    BitmapData picture(2, 2);
    picture.fillRect({1, 0, 9, 9}, 0x123456, 1);
    // Fractions are cut, so 1.9 is column 1, but -0.5 counts as outside and isn't cut to 0.
    EXPECT_EQ(picture.getPixel(1.9, 0.9), 0x123456u);
    EXPECT_EQ(picture.getPixel(-0.5, 0), 0u);
    EXPECT_EQ(picture.getPixel(2, 0), 0u);
    EXPECT_EQ(picture.getPixel(1, -1), 0u);
    // Filling with alpha 0 replaces the pixels; blending would leave the old colour.
    picture.fillRect({0, 0, 2, 2}, 0, 0);
    EXPECT_EQ(picture.getPixel32(1, 1), 0u);
}

} // namespace
