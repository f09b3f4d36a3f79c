/*
 * Makes textures from images or ATF containers and fills them. An image goes into a texture with
 * power-of-two sides, with its edges continued and its transparent rims coloured, and with smaller
 * levels if asked for. Both createTexture functions go through createFilled, which frees the
 * texture again if filling it fails.
 */
#include "game/Renderer/Stage3DUtils.h"

#include "game/Renderer/ATFData.h"
#include "game/Renderer/Stage3DAllocator.h"
#include "runtime/clips/Pixels.h"

#include <algorithm>
#include <bit>
#include <functional>

namespace game {
namespace {

// Smooth sampling mixes a visible pixel with its transparent neighbours, so these take its
// colour; else shapes get dark rims wherever they don't stand exactly on the pixels.
rt::Image withColouredRims(const rt::Image& image)
{
    // Reads from the image and writes to the copy, so a colour spreads by just one pixel and not
    // on across the row.
    rt::Image result = image;
    for (int y = 0; y < image.height; ++y) {
        const rt::Pixel* from = rt::row(image, y);
        rt::Pixel* to = rt::row(result, y);
        for (int x = 0; x < image.width; ++x) {
            if (from[x].a != 0) continue;
            const rt::Pixel neighbours[] = {x > 0 ? from[x - 1] : rt::Pixel(),
                                            x + 1 < image.width ? from[x + 1] : rt::Pixel(),
                                            y > 0 ? rt::row(image, y - 1)[x] : rt::Pixel(),
                                            y + 1 < image.height ? rt::row(image, y + 1)[x] : rt::Pixel()};
            // The most opaque neighbour wins; on a tie it is the first in the order left, right,
            // above, below.
            const rt::Pixel& nearest = *std::ranges::max_element(neighbours, {}, &rt::Pixel::a);
            // Alpha stays 0, so the shape itself doesn't grow.
            to[x] = {nearest.r, nearest.g, nearest.b, 0};
        }
    }
    return result;
}

// Where the texture has room, the last column and row are there twice, so that a magnified
// picture doesn't fade towards its right and bottom edges.
rt::Image continued(const rt::Image& image, const rt::Texture& target)
{
    // In a texture 128 wide, an image of 100 becomes 101 wide and one of 128 stays as it is. The
    // texture must be no smaller than the image, as whole rows are copied.
    rt::Image result(std::min(image.width + 1, target.width()), std::min(image.height + 1, target.height()));
    for (int y = 0; y < result.height; ++y) {
        const rt::Pixel* from = rt::row(image, std::min(y, image.height - 1));
        std::copy_n(from, image.width, rt::row(result, y));
        if (result.width > image.width) rt::row(result, y)[image.width] = from[image.width - 1];
    }
    return result;
}

std::shared_ptr<rt::Texture> createFilled(int width, int height, rt::TextureFormat format, const std::string& hint,
                                          const std::function<void(rt::Texture&)>& fill)
{
    auto texture = Stage3DAllocator::createTexture(width, height, format, false, hint);
    try {
        fill(*texture);
    } catch (...) {
        // The allocator's record would otherwise keep the half-made texture alive, with no one
        // left to free it.
        Stage3DAllocator::dispose(texture);
        throw;
    }
    return texture;
}

} // namespace

int Stage3DUtils::nextPowerOfTwo(int n)
{
    // Sizes below 1 count as 1: 0 gives 1, 100 gives 128, and 128 stays 128.
    return static_cast<int>(std::bit_ceil(static_cast<unsigned>(std::max(n, 1))));
}

void Stage3DUtils::uploadTexture(rt::Texture& target, const rt::Image& image, bool generateMipmaps)
{
    // An image without pixels has no last column or row to repeat, so a single blank pixel stands
    // in for it.
    if (image.width < 1 || image.height < 1) return target.upload(rt::Image(1, 1));
    std::vector<rt::Image> levels{withColouredRims(continued(image, target))};
    int width = nextPowerOfTwo(image.width), height = nextPowerOfTwo(image.height);
    if (generateMipmaps && width > 1 && height > 1) {
        // The count follows the texture's sides, not the image's: 128 by 64 takes seven halvings
        // until neither side is above 1. They start from the plain image, so the repeated edge
        // doesn't get into the smaller levels.
        for (rt::Image smaller = rt::halved(image); width > 1 || height > 1; smaller = rt::halved(smaller)) {
            levels.push_back(withColouredRims(smaller));
            width /= 2, height /= 2;
        }
    }
    target.upload(levels);
}

std::shared_ptr<rt::Texture> Stage3DUtils::createTexture(const ATFData& container, const std::string& hint)
{
    return createFilled(container.width(), container.height(), container.format(), hint,
                        [&](rt::Texture& texture) { container.upload(texture); });
}

std::shared_ptr<rt::Texture> Stage3DUtils::createTexture(const rt::Image& image, bool generateMipmaps,
                                                         const std::string& hint)
{
    return createFilled(nextPowerOfTwo(image.width), nextPowerOfTwo(image.height), rt::TextureFormat::bgra, hint,
                        [&](rt::Texture& texture) { uploadTexture(texture, image, generateMipmaps); });
}

} // namespace game
