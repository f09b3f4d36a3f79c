#pragma once

#include "runtime/display/Geometry.h"
#include "runtime/display/Image.h"

#include <array>

namespace rt {

struct Pixel {
    std::uint8_t r = 0, g = 0, b = 0, a = 0; // straight alpha
};

inline Pixel* row(Image& image, int y)
{
    return reinterpret_cast<Pixel*>(image.pixels.data()) + static_cast<std::size_t>(y) * image.width;
}
inline const Pixel* row(const Image& image, int y)
{
    return reinterpret_cast<const Pixel*>(image.pixels.data()) + static_cast<std::size_t>(y) * image.width;
}

// value x factor / 255, rounded.
inline std::uint8_t scaled(unsigned value, unsigned factor)
{
    const unsigned product = value * factor + 128;
    return static_cast<std::uint8_t>((product + (product >> 8)) >> 8);
}

inline void blendOver(Pixel& below, Pixel above)
{
    if (above.a == 0) return;
    if (above.a == 255 || below.a == 0) {
        below = above;
        return;
    }
    const unsigned rest = below.a * (255u - above.a); // of 255 x 255
    const unsigned front = above.a * 255u;
    const unsigned sum = front + rest;
    const auto mix = [&](unsigned top, unsigned bottom) {
        return static_cast<std::uint8_t>((top * front + bottom * rest + sum / 2) / sum);
    };
    below = {mix(above.r, below.r), mix(above.g, below.g), mix(above.b, below.b),
             static_cast<std::uint8_t>((sum + 127) / 255)};
}

// A colour transform made quick for many pixels.
class ColorMap {
public:
    explicit ColorMap(const ColorTransform& transform);
    Pixel operator()(Pixel p) const
    {
        if (mIdentity || p.a == 0) return p;
        return {mRed[p.r], mGreen[p.g], mBlue[p.b], mAlpha[p.a]};
    }

private:
    using Table = std::array<std::uint8_t, 256>;
    bool mIdentity;
    Table mRed, mGreen, mBlue, mAlpha;
};

Pixel mixed(const ColorMatrix& matrix, Pixel pixel);

// The colour between the pixels around a point (pixel centres lie at halves); at the
// border the outermost pixels go on.
Pixel sampleSmooth(const Image& image, Point point);
Pixel sampleNearest(const Image& image, Point point);
// Half the size, each pixel the mean of four: for pictures shown much smaller than they are.
Image halved(const Image& image);

} // namespace rt
