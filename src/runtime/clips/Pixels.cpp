#include "runtime/clips/Pixels.h"

namespace rt {

namespace {

std::uint8_t toByte(double value) { return static_cast<std::uint8_t>(std::lround(std::clamp(value, 0.0, 255.0))); }

// Sums colours by their weight and alpha, so that clear pixels lend no colour.
struct Mean {
    double r = 0, g = 0, b = 0, a = 0;

    void add(Pixel p, double weight)
    {
        const double alpha = p.a * weight;
        r += p.r * alpha;
        g += p.g * alpha;
        b += p.b * alpha;
        a += alpha;
    }
    Pixel pixel() const
    {
        if (a <= 0) return {};
        return {toByte(r / a), toByte(g / a), toByte(b / a), toByte(a)};
    }
};

} // namespace

ColorMap::ColorMap(const ColorTransform& t) : mIdentity(t == ColorTransform{})
{
    if (mIdentity) return;
    for (int i = 0; i < 256; ++i) {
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
    const double x = point.x - 0.5, y = point.y - 0.5;
    const int left = static_cast<int>(std::floor(x)), top = static_cast<int>(std::floor(y));
    const double fx = x - left, fy = y - top;
    const int x0 = std::clamp(left, 0, image.width - 1), x1 = std::clamp(left + 1, 0, image.width - 1);
    const Pixel* above = row(image, std::clamp(top, 0, image.height - 1));
    const Pixel* below = row(image, std::clamp(top + 1, 0, image.height - 1));
    Mean mean;
    mean.add(above[x0], (1 - fx) * (1 - fy));
    mean.add(above[x1], fx * (1 - fy));
    mean.add(below[x0], (1 - fx) * fy);
    mean.add(below[x1], fx * fy);
    return mean.pixel();
}

Pixel sampleNearest(const Image& image, Point point)
{
    const int x = std::clamp(static_cast<int>(std::floor(point.x)), 0, image.width - 1);
    const int y = std::clamp(static_cast<int>(std::floor(point.y)), 0, image.height - 1);
    return row(image, y)[x];
}

Image halved(const Image& image)
{
    Image small((image.width + 1) / 2, (image.height + 1) / 2);
    for (int y = 0; y < small.height; ++y) {
        const Pixel* above = row(image, 2 * y);
        const Pixel* below = row(image, std::min(2 * y + 1, image.height - 1));
        for (int x = 0; x < small.width; ++x) {
            const int right = std::min(2 * x + 1, image.width - 1);
            Mean mean;
            for (Pixel p : {above[2 * x], above[right], below[2 * x], below[right]}) mean.add(p, 0.25);
            row(small, y)[x] = mean.pixel();
        }
    }
    return small;
}

} // namespace rt
