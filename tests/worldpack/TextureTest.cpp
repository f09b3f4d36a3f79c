/*
 * Draws small pictures, packs them with makeTexture() and checks what comes out: the header bytes,
 * the sizes of the levels and, once etc2::decode() has unpacked them, how near the pixels are to
 * those that went in. The level sizes are worked out here from mipChain(), so the packed file has
 * to agree with it level by level.
 */
#include "Etc2Decode.h"

#include "worldpack/Texture.h"

#include <gtest/gtest.h>

#include <cmath>

using namespace worldpack;

namespace {

// Gradients, hard edges, thin lines and soft alpha: what drawn art is made of.
rt::Image drawing(int width, int height, bool alpha)
{
    rt::Image image(width, height);
    for (int y = 0; y < height; ++y) {
        for (int x = 0; x < width; ++x) {
            std::uint8_t* p = &image.pixels[4 * (static_cast<std::size_t>(y) * width + x)];
            const double radius = std::hypot(x - width / 2.0, y - height / 2.0);
            const bool outline = std::abs(radius - width / 4.0) < 2;
            p[0] = static_cast<std::uint8_t>(outline ? 40 : radius < width / 4.0 ? 220 : 90 + 100 * y / height);
            p[1] = static_cast<std::uint8_t>(outline ? 25 : radius < width / 4.0 ? 120 - 60 * y / height : 170);
            p[2] = static_cast<std::uint8_t>(outline ? 35 : radius < width / 4.0 ? 60 : 120 + 100 * x / width);
            // Alpha falls from 255 to 0 over 255 / 40, about 6 pixels: at width 128 it is full up
            // to a radius of 51.8 and gone from 58.2 on.
            p[3] = static_cast<std::uint8_t>(alpha ? std::clamp((width / 2.2 - radius) * 40, 0.0, 255.0) : 255);
        }
    }
    return image;
}

// In decibels, higher is closer; equal images give infinity. Both must have the same size, since b
// is read with the indices of a.
double signalToNoise(const rt::Image& a, const rt::Image& b)
{
    double error = 0;
    for (std::size_t i = 0; i < a.pixels.size(); ++i) {
        // i | 3 is the alpha byte of the same pixel, as 9 | 3 is 11. Colour errors count only as
        // far as the pixel can be seen, errors of alpha itself in full.
        const double seen = i % 4 == 3 ? 1 : a.pixels[i | 3] / 255.0;
        error += seen * std::pow(a.pixels[i] - b.pixels[i], 2);
    }
    return 10 * std::log10(255.0 * 255.0 * static_cast<double>(a.pixels.size()) / error);
}

constexpr std::size_t HEADER = 16;

} // namespace

TEST(Texture, CompressedLevelsLookLikeThePicture)
{
    for (const bool alpha : {false, true}) {
        const rt::Image picture = drawing(128, 64, alpha);
        const rt::Bytes file = makeTexture(picture);
        // Long header, format, both sides as powers of two, levels down to 1x1.
        EXPECT_EQ(rt::asText({file.data(), 3}), "ATF");
        EXPECT_EQ(file[6], 255);
        EXPECT_EQ(file[12], alpha ? 4 : 2);
        EXPECT_EQ(file[13], 7);
        EXPECT_EQ(file[14], 6);
        ASSERT_EQ(file[15], 8);

        std::size_t at = HEADER;
        const std::vector<rt::Image> levels = mipChain(picture);
        ASSERT_EQ(levels.size(), 8U);
        for (const rt::Image& level : levels) {
            // Blocks cover 4x4 pixels and sides round up, so 2x1 still takes one block, and 128x64
            // takes 32 * 16 = 512: 4096 bytes, or 8192 with alpha.
            const std::size_t size =
                static_cast<std::size_t>((level.width + 3) / 4 * ((level.height + 3) / 4)) * (alpha ? 16 : 8);
            // Stops here if the file is too short, because the span below would reach past its
            // end.
            ASSERT_LE(at + size, file.size());
            const rt::Image decoded = etc2::decode({file.data() + at, size}, level.width, level.height, alpha);
            EXPECT_GT(signalToNoise(level, decoded), level.width >= 64 ? 32 : 23)
                << level.width << " x " << level.height;
            at += size;
        }
        EXPECT_EQ(at, file.size());
    }
}

TEST(Texture, FlatColoursStayWithinTwoSteps)
{
    for (int i = 0; i < 256; i += 5) {
        rt::Image flat(4, 4);
        const int color[4] = {i, 255 - i, i * 7 % 256, i * 3 % 256};
        for (std::size_t k = 0; k < flat.pixels.size(); ++k) flat.pixels[k] = static_cast<std::uint8_t>(color[k % 4]);
        const rt::Bytes file = makeTexture(flat);
        // Only i = 85 gives alpha 255 and blocks of 8 bytes. The 16 bytes still exist then, as the
        // levels 2x2 and 1x1 follow.
        const rt::Image decoded = etc2::decode({file.data() + HEADER, 16}, 4, 4, color[3] != 255);
        // At i = 0 alpha is 0 and nothing is compared. Otherwise alpha must be exact.
        for (int k = 0; k < (color[3] == 0 ? 0 : 4); ++k) EXPECT_NEAR(decoded.pixels[k], color[k], k == 3 ? 0 : 2) << i;
    }
}

TEST(Texture, OddPicturesLieInTheCornerAndKeepTheirEdge)
{
    const rt::Bytes plain = makeTexture(drawing(5, 3, false), Packing::plain);
    EXPECT_EQ(plain[12], 0);
    EXPECT_EQ(plain[13], 3); // 8
    EXPECT_EQ(plain[14], 2); // 4
    const rt::Image picture = drawing(5, 3, false);
    // Rows are 8 pixels long in the texture, but 5 in the picture.
    const auto pixel = [&](int x, int y) { return rt::asText({plain.data() + HEADER + 4 * (y * 8 + x), 4}); };
    const auto original = [&](int x, int y) { return rt::asText({picture.pixels.data() + 4 * (y * 5 + x), 4}); };
    EXPECT_EQ(pixel(4, 2), original(4, 2));
    EXPECT_EQ(pixel(7, 3), original(4, 2)); // continued, so that filtering finds no seam
}

TEST(Texture, ClearPixelsTakeTheColourBesideThem)
{
    rt::Image picture(8, 8);
    for (int y = 0; y < 8; ++y) {
        std::uint8_t* p = &picture.pixels[static_cast<std::size_t>(y) * 32];
        p[0] = 200;
        p[1] = 100;
        p[3] = 255;
    }
    // Only column 0 is painted. Its neighbour must take on the colour already in the first level
    // while its alpha stays 0, or filtering would blend in another colour.
    const rt::Image level = mipChain(picture)[0];
    EXPECT_NEAR(level.pixels[4], 200, 2);
    EXPECT_NEAR(level.pixels[5], 100, 2);
    EXPECT_EQ(level.pixels[7], 0);
}
