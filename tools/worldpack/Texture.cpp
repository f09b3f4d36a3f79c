#include "Texture.h"

#include "Etc2.h"

#include <algorithm>
#include <array>
#include <bit>
#include <cmath>
#include <cstring>
#include <stdexcept>

namespace worldpack {
namespace {

constexpr int LINEAR_STEPS = 4096;

struct Light {
    std::array<float, 256> linear;
    std::array<std::uint8_t, LINEAR_STEPS + 1> encoded;

    Light()
    {
        for (int i = 0; i < 256; ++i) linear[i] = std::pow(static_cast<float>(i) / 255, 2.2F);
        for (int i = 0; i <= LINEAR_STEPS; ++i) {
            const float value = std::pow(static_cast<float>(i) / LINEAR_STEPS, 1 / 2.2F);
            encoded[i] = static_cast<std::uint8_t>(value * 255 + 0.5F);
        }
    }
    std::uint8_t encode(float value) const { return encoded[static_cast<int>(value * LINEAR_STEPS + 0.5F)]; }
};
const Light LIGHT;

std::uint8_t* pixelAt(rt::Image& image, int x, int y)
{
    return &image.pixels[4 * (static_cast<std::size_t>(y) * image.width + x)];
}
const std::uint8_t* pixelAt(const rt::Image& image, int x, int y)
{
    return &image.pixels[4 * (static_cast<std::size_t>(y) * image.width + x)];
}

rt::Image halved(const rt::Image& from)
{
    rt::Image to(std::max(from.width / 2, 1), std::max(from.height / 2, 1));
    const int stepX = from.width > 1 ? 1 : 0;
    const int stepY = from.height > 1 ? 1 : 0;
    for (int y = 0; y < to.height; ++y) {
        for (int x = 0; x < to.width; ++x) {
            std::array<float, 3> sum{};
            int alpha = 0;
            for (int i = 0; i < 4; ++i) {
                const std::uint8_t* p = pixelAt(from, x * 2 + (i & 1) * stepX, y * 2 + (i >> 1) * stepY);
                for (int k = 0; k < 3; ++k) sum[k] += LIGHT.linear[p[k]] * p[3];
                alpha += p[3];
            }
            std::uint8_t* out = pixelAt(to, x, y);
            for (int k = 0; k < 3 && alpha > 0; ++k) out[k] = LIGHT.encode(sum[k] / static_cast<float>(alpha));
            out[3] = static_cast<std::uint8_t>((alpha + 2) / 4);
        }
    }
    return to;
}

// Filtering mixes a visible pixel with its transparent neighbours, so these need its colour too.
void colorTransparentPixels(rt::Image& image, const rt::Image& smaller)
{
    for (int y = 0; y < image.height; ++y) {
        for (int x = 0; x < image.width; ++x) {
            std::uint8_t* p = pixelAt(image, x, y);
            if (p[3] != 0) continue;
            std::memcpy(p, pixelAt(smaller, std::min(x / 2, smaller.width - 1), std::min(y / 2, smaller.height - 1)),
                        3);
        }
    }
}

bool isOpaque(const rt::Image& image)
{
    for (std::size_t i = 3; i < image.pixels.size(); i += 4) {
        if (image.pixels[i] != 255) return false;
    }
    return true;
}

// An opaque picture is continued with its last pixels, any other with nothing.
rt::Image onPowerOfTwo(const rt::Image& picture, bool opaque)
{
    const int width = static_cast<int>(std::bit_ceil(static_cast<unsigned>(picture.width)));
    const int height = static_cast<int>(std::bit_ceil(static_cast<unsigned>(picture.height)));
    if (width == picture.width && height == picture.height) return picture;
    rt::Image result(width, height);
    for (int y = 0; y < (opaque ? height : picture.height); ++y) {
        const std::uint8_t* row = pixelAt(picture, 0, std::min(y, picture.height - 1));
        std::uint8_t* out = pixelAt(result, 0, y);
        std::memcpy(out, row, static_cast<std::size_t>(picture.width) * 4);
        if (!opaque) continue;
        for (int x = picture.width; x < width; ++x) std::memcpy(out + x * 4, row + (picture.width - 1) * 4, 4);
    }
    return result;
}

} // namespace

std::vector<rt::Image> mipChain(rt::Image picture)
{
    std::vector<rt::Image> levels;
    levels.push_back(std::move(picture));
    while (levels.back().width > 1 || levels.back().height > 1) levels.push_back(halved(levels.back()));
    for (std::size_t i = levels.size() - 1; i > 0; --i) colorTransparentPixels(levels[i - 1], levels[i]);
    return levels;
}

rt::Bytes makeTexture(const rt::Image& picture, Packing packing)
{
    if (picture.width < 1 || picture.height < 1 || picture.width > 8192 || picture.height > 8192) {
        throw std::runtime_error("a texture of " + std::to_string(picture.width) + " x " +
                                 std::to_string(picture.height) + " pixels, expected sides of 1 to 8192");
    }
    const bool opaque = isOpaque(picture);
    const std::vector<rt::Image> levels = mipChain(onPowerOfTwo(picture, opaque));
    const bool plain = packing == Packing::plain;

    // The long header: its length field holds any texture's size.
    rt::Bytes result = {'A', 'T', 'F', 0, 0, 0, 255, 1, 0, 0, 0, 0};
    result.push_back(plain ? 0 : opaque ? 2 : 4);
    result.push_back(static_cast<std::uint8_t>(std::countr_zero(static_cast<unsigned>(levels[0].width))));
    result.push_back(static_cast<std::uint8_t>(std::countr_zero(static_cast<unsigned>(levels[0].height))));
    result.push_back(static_cast<std::uint8_t>(levels.size()));
    for (const rt::Image& level : levels) {
        const rt::Bytes data = plain ? level.pixels : encodeEtc2(level, !opaque);
        result.insert(result.end(), data.begin(), data.end());
    }
    const std::size_t length = result.size() - 12;
    for (int i = 0; i < 4; ++i) result[8 + i] = static_cast<std::uint8_t>(length >> (24 - 8 * i));
    return result;
}

} // namespace worldpack
