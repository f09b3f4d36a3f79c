/*
 * Checks CpuPainter on tiny images by comparing single RGBA pixels after drawing. Drawings are
 * rasterised for their scale and placed on whole pixels, while filled rectangles cover edge pixels
 * in part. Groups collect what is painted until endGroup() and are then put down as one. A mask
 * needs its calls in order: beginMask(), the shape, beginMasked(), the content, endMasked().
 */
#include "runtime/clips/CpuPainter.h"

#include <gmock/gmock.h>

using namespace rt;

namespace {

std::array<int, 4> pixel(const Image& image, int x, int y)
{
    const std::uint8_t* p = &image.pixels[(std::size_t(y) * image.width + x) * 4];
    return {p[0], p[1], p[2], p[3]};
}
using Rgba = std::array<int, 4>;

// Left half red, right half blue; counts how often it is rasterised.
class TwoColours : public Drawing {
public:
    // Starts at x 10 instead of 0, so a painter that forgets the origin of the bounds draws in the
    // wrong place.
    Rect bounds() const override { return {10, 0, 8, 4}; }
    Image rasterise(double scaleX, double scaleY) const override
    {
        ++rasterised;
        // Rounded up, so that a fractional size still has room for its last pixels.
        Image image(int(std::ceil(8 * scaleX)), int(std::ceil(4 * scaleY)));
        for (int i = 0; i < image.width * image.height; ++i) {
            const bool left = i % image.width < image.width / 2;
            image.pixels[i * 4 + (left ? 0 : 2)] = 255;
            image.pixels[i * 4 + 3] = 255;
        }
        return image;
    }
    // Mutable because rasterise() is const.
    mutable int rasterised = 0;
};

constexpr Rgba RED{255, 0, 0, 255}, BLUE{0, 0, 255, 255}, CLEAR{0, 0, 0, 0};

} // namespace

TEST(CpuPainter, drawsAtTheAskedPlaceAndScaleAndRasterisesOnce)
{
    const auto drawing = std::make_shared<TwoColours>();
    Image image(40, 20);
    for (int i = 0; i < 3; ++i) {
        // The exact edges are 9.8 and 25.8 and go to the nearest whole pixels. Each round uses a
        // new painter, so the rasterised picture must outlive the painter that first needed it.
        CpuPainter(image).draw(drawing, {}, {2, 0, 0, 2, -10.2, 3}, {}); // bounds come to x 10..26, y 3..11
    }
    EXPECT_EQ(pixel(image, 9, 5), CLEAR);
    EXPECT_EQ(pixel(image, 10, 3), RED);
    EXPECT_EQ(pixel(image, 17, 10), RED);
    EXPECT_EQ(pixel(image, 18, 10), BLUE);
    EXPECT_EQ(pixel(image, 25, 3), BLUE);
    EXPECT_EQ(pixel(image, 26, 3), CLEAR);
    EXPECT_EQ(pixel(image, 10, 11), CLEAR);
    EXPECT_EQ(drawing->rasterised, 1);

    Image turned(20, 20); // a quarter to the right: x = -y + 10, y = x - 10
    // x 10 to 18 becomes y 0 to 8, and y 0 to 4 becomes x 10 down to 6, so red lies above blue.
    CpuPainter(turned).draw(drawing, {}, {0, 1, -1, 0, 10, -10}, {});
    EXPECT_EQ(pixel(turned, 6, 0), RED);
    EXPECT_EQ(pixel(turned, 9, 3), RED);
    EXPECT_EQ(pixel(turned, 9, 7), BLUE);
    EXPECT_EQ(pixel(turned, 10, 3), CLEAR);
}

TEST(CpuPainter, stretchedPartsMeetWithoutASeam)
{
    const auto drawing = std::make_shared<TwoColours>();
    Image image(40, 4);
    CpuPainter painter(image);
    painter.draw(drawing, {10, 0, 2, 4}, Matrix2D::translation(-10, 0), {});       // 0..2
    // The second rectangle is the part of the drawing to show. Its colours change at x 14, which
    // lands at 14.8, so pixel 13 is red and 16 is blue.
    painter.draw(drawing, {12, 0, 4, 4}, {6.4, 0, 0, 1, 2 - 12 * 6.4, 0}, {});     // 2..27.6
    painter.draw(drawing, {16, 0, 2, 4}, Matrix2D::translation(27.6 - 16, 0), {}); // 27.6..29.6
    EXPECT_EQ(pixel(image, 1, 1), RED);
    EXPECT_EQ(pixel(image, 13, 1), RED);
    EXPECT_EQ(pixel(image, 16, 1), BLUE);
    // The parts meet at 27.6, within a pixel. Blending both edges there would leave it partly
    // clear, so full alpha is demanded in each column.
    for (int x = 0; x < 30; ++x) EXPECT_EQ(pixel(image, x, 1)[3], 255) << x;
    EXPECT_EQ(pixel(image, 30, 1), CLEAR);
    // Only 0.2 wide, from 31.4 to 31.6, it still has to fill a pixel.
    painter.draw(drawing, {10, 0, 2, 4}, {0.1, 0, 0, 1, 31.4 - 10 * 0.1, 0}, {}); // squeezed to a line
    EXPECT_EQ(pixel(image, 31, 1)[0], 255) << "it keeps its colour";
}

TEST(CpuPainter, blendsStraightAlphaAndTransformsColours)
{
    Image image(4, 1);
    CpuPainter painter(image);
    const Rect left{0, 0, 2, 1};
    painter.fillRect(left, 0xff0000, 0.5, {}, {});
    // Red stays 255 at half alpha, since the colours are not multiplied by it.
    EXPECT_EQ(pixel(image, 0, 0), (Rgba{255, 0, 0, 128}));
    // Over a stored alpha of 128 this gives 128 + 0.5 x 127 = 191.5, rounded to 192.
    painter.fillRect({0, 0, 1, 1}, 0x0000ff, 0.5, {}, {});
    // alpha 1 - 0.5 x 0.5, of which the upper colour holds two thirds
    EXPECT_EQ(pixel(image, 0, 0), (Rgba{85, 0, 170, 192}));

    // Multipliers of 0 remove the original colour, so the offsets alone decide it.
    ColorTransform flat{0, 0, 0, 1, 10, 20, 30, 0};
    // Reaches from 2 to 3.25 and so covers a quarter of pixel 3, for an alpha of 64.
    painter.fillRect({2, 0, 1.25, 1}, 0xffffff, 1, {}, flat);
    EXPECT_EQ(pixel(image, 2, 0), (Rgba{10, 20, 30, 255}));
    EXPECT_EQ(pixel(image, 3, 0), (Rgba{10, 20, 30, 64})); // a quarter covered
}

TEST(CpuPainter, anEraserTakesAwayItsOwnGroupOnly)
{
    Image image(3, 1);
    CpuPainter painter(image);
    painter.fillRect({0, 0, 3, 1}, 0xff0000, 1, {}, {});
    painter.beginGroup(BlendMode::layer, {}, {});
    painter.fillRect({0, 0, 2, 1}, 0x0000ff, 1, {}, {});
    painter.beginGroup(BlendMode::erase, {}, {});
    // Covers pixels 1 and 2, but the layer has blue only in 0 and 1. Pixel 1 loses its blue and
    // shows the red of the image beneath, which the eraser doesn't touch.
    painter.fillRect({1, 0, 2, 1}, 0xffffff, 1, {}, {});
    // The inner end applies the eraser to the layer; the outer one then puts the layer onto the
    // image.
    painter.endGroup();
    painter.endGroup();
    EXPECT_EQ(pixel(image, 0, 0), BLUE);
    EXPECT_EQ(pixel(image, 1, 0), RED);
    EXPECT_EQ(pixel(image, 2, 0), RED);
}

TEST(CpuPainter, groupsFadeAsOneAndMixTheirColours)
{
    Image image(1, 1);
    CpuPainter painter(image);
    ColorTransform half;
    half.alphaMultiplier = 0.5;
    ColorMatrix grey;
    // Each channel becomes the same weighted sum. For a red of 200 that is 0.5 x 200 = 100.
    for (auto& row : grey.rows) row = {0.5, 0.25, 0.25, 0};
    painter.beginGroup(BlendMode::normal, half, grey);
    painter.fillRect({0, 0, 1, 1}, 0x0000ff, 1, {}, {});
    // Faded one by one, the two fills would let blue shine through; the group is faded only when
    // it is complete.
    painter.fillRect({0, 0, 1, 1}, 0xc80000, 1, {}, {}); // hides the blue wholly
    painter.endGroup();
    EXPECT_EQ(pixel(image, 0, 0), (Rgba{100, 100, 100, 128}));
}

TEST(CpuPainter, masksShowTheirShapeOfTheContent)
{
    Image image(4, 1);
    CpuPainter painter(image);
    painter.beginMask();
    // Only the shape counts: its green must not appear. It covers pixels 1 and 2 and the content 0
    // and 1, which leaves pixel 1.
    painter.fillRect({1, 0, 2, 1}, 0x00ff00, 1, {}, {});
    painter.beginMasked();
    painter.fillRect({0, 0, 2, 1}, 0xff0000, 1, {}, {});
    painter.endMasked();
    EXPECT_EQ(pixel(image, 0, 0)[3], 0);
    EXPECT_EQ(pixel(image, 1, 0), RED);
    EXPECT_EQ(pixel(image, 2, 0)[3], 0);
}

TEST(CpuPainter, smallPicturesOfLargeOnesAreMeans)
{
    auto board = std::make_shared<Image>(64, 64); // black and white by turns
    for (int i = 0; i < 64 * 64; ++i) {
        // Adding the row number shifts every other row by one, which makes a chessboard instead of
        // stripes.
        const std::uint8_t value = (i + i / 64) % 2 ? 255 : 0;
        for (int c = 0; c < 3; ++c) board->pixels[i * 4 + c] = value;
        board->pixels[i * 4 + 3] = 255;
    }
    Image image(8, 8);
    CpuPainter(image).drawImage(board, 1, true, Matrix2D::scaling(0.125, 0.125), {});
    // Each pixel stands for 8 x 8 of the board, half of them white, so the mean is 127.5. Picking
    // single pixels would give 0 or 255.
    EXPECT_NEAR(pixel(image, 3, 4)[0], 128, 2);
    EXPECT_EQ(pixel(image, 0, 0)[3], 255);
}
