/*
 * Samples, shrinks and recolours images made of straight-alpha pixels. Wherever several pixels are
 * averaged, colours are weighted by alpha through one shared mean, so that clear neighbours don't
 * tint the edges of a shape. The samplers clamp their coordinates to the image, which must
 * therefore have at least one pixel.
 */
#include "runtime/clips/Pixels.h"

namespace rt {

namespace {

std::uint8_t toByte(double value) { return static_cast<std::uint8_t>(std::lround(std::clamp(value, 0.0, 255.0))); }

// The mean of four pixels by weights that sum to 65536. Clear pixels lend no colour.
Pixel mean(const Pixel (&p)[4], const std::uint32_t (&weights)[4])
{
    std::uint64_t r = 0, g = 0, b = 0, a = 0;
    for (int i = 0; i < 4; ++i) {
        const std::uint64_t share = std::uint64_t{weights[i]} * p[i].a;
        r += p[i].r * share, g += p[i].g * share, b += p[i].b * share, a += share;
    }
    if (a == 0) return {};
    // The weighted alphas are the divisor for the colours. Two opaque pixels of red 255 and two
    // clear ones, equally weighted, give a = 8355840, red 255 and alpha 128.
    const auto byte = [half = a / 2, a](std::uint64_t sum) { return static_cast<std::uint8_t>((sum + half) / a); };
    return {byte(r), byte(g), byte(b), static_cast<std::uint8_t>((a + 32768) >> 16)};
}

} // namespace

ColorMap::ColorMap(const ColorTransform& t) : mIdentity(t == ColorTransform{})
{
    // The tables stay unfilled here, which holds because the call operator returns the pixel
    // before it reads them.
    if (mIdentity) return;
    for (int i = 0; i < 256; ++i) {
        // A multiplier of 0.5 with an offset of 20 maps 100 to 70; results beyond 0 to 255 are
        // clamped.
        mRed[i] = toByte(i * t.redMultiplier + t.redOffset);
        mGreen[i] = toByte(i * t.greenMultiplier + t.greenOffset);
        mBlue[i] = toByte(i * t.blueMultiplier + t.blueOffset);
        mAlpha[i] = toByte(i * t.alphaMultiplier + t.alphaOffset);
    }
}

Pixel mixed(const ColorMatrix& matrix, Pixel p)
{
    const auto channel = [&](int i) {
        const auto& row = matrix.rows[i];
        return toByte(row[0] * p.r + row[1] * p.g + row[2] * p.b + row[3]);
    };
    return {channel(0), channel(1), channel(2), p.a};
}

Pixel sampleSmooth(const Image& image, Point point)
{
    // Shifts pixel centres to whole numbers. Point x = 2.25 becomes 1.75, so left is 1, fx is 192,
    // and pixels 1 and 2 weigh 64 and 192 of 256.
    const double x = point.x - 0.5, y = point.y - 0.5;
    // floor, unlike a plain cast, rounds down below zero too, which keeps the fractions from 0 up
    // to 1 and the weights from going negative.
    const int left = static_cast<int>(std::floor(x)), top = static_cast<int>(std::floor(y));
    const auto fx = static_cast<std::uint32_t>((x - left) * 256), fy = static_cast<std::uint32_t>((y - top) * 256);
    const int x0 = std::clamp(left, 0, image.width - 1), x1 = std::clamp(left + 1, 0, image.width - 1);
    const Pixel* above = row(image, std::clamp(top, 0, image.height - 1));
    const Pixel* below = row(image, std::clamp(top + 1, 0, image.height - 1));
    return mean({above[x0], above[x1], below[x0], below[x1]},
                {(256 - fx) * (256 - fy), fx * (256 - fy), (256 - fx) * fy, fx * fy});
}

Pixel sampleNearest(const Image& image, Point point)
{
    const int x = std::clamp(static_cast<int>(std::floor(point.x)), 0, image.width - 1);
    const int y = std::clamp(static_cast<int>(std::floor(point.y)), 0, image.height - 1);
    return row(image, y)[x];
}

Image halved(const Image& image)
{
    // Most pixels are opaque or clear, with neighbours like them.
    const auto quarter = [](const Pixel& a, const Pixel& b, const Pixel& c, const Pixel& d) -> Pixel {
        // OR is 0 only when all four are clear, AND is 255 only when all four are opaque; mixed
        // cases need the weighted mean.
        if ((a.a | b.a | c.a | d.a) == 0) return {};
        if ((a.a & b.a & c.a & d.a) != 255) return mean({a, b, c, d}, {16384, 16384, 16384, 16384});
        const auto byte = [](int sum) { return static_cast<std::uint8_t>((sum + 2) / 4); };
        return {byte(a.r + b.r + c.r + d.r), byte(a.g + b.g + c.g + d.g), byte(a.b + b.b + c.b + d.b), 255};
    };
    // Odd sizes round up: a width of 5 gives 3, and the last pixel takes column 4 twice.
    Image small((image.width + 1) / 2, (image.height + 1) / 2);
    for (int y = 0; y < small.height; ++y) {
        const Pixel* above = row(image, 2 * y);
        const Pixel* below = row(image, std::min(2 * y + 1, image.height - 1));
        for (int x = 0; x < small.width; ++x) {
            const int right = std::min(2 * x + 1, image.width - 1);
            row(small, y)[x] = quarter(above[2 * x], above[right], below[2 * x], below[right]);
        }
    }
    return small;
}

} // namespace rt
