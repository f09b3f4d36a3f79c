/*
 * Splits an image into pieces of at most 2048 by 2048, each an HWBitmap holding its own copy of
 * the pixels, so the source need not outlive the constructor. Moving, drawing and disposing are
 * passed on to every piece.
 */
#include "game/Renderer/HWDisplayObjectBig.h"

#include "runtime/display/Bitmap.h"

#include <algorithm>
#include <cstring>

namespace game {
namespace {

std::shared_ptr<const rt::Image> cut(const rt::Image& image, int left, int top, int width, int height)
{
    auto part = std::make_shared<rt::Image>(width, height);
    const auto rowBytes = static_cast<std::size_t>(width) * 4;
    for (int y = 0; y < height; ++y) {
        // Steps by the source's row length, not the piece's: in an image 3000 wide, row 1 of the
        // piece at left 2048 starts at byte (3000 + 2048) * 4 = 20192.
        const auto from = (static_cast<std::size_t>(top + y) * image.width + left) * 4;
        std::memcpy(&part->pixels[static_cast<std::size_t>(y) * rowBytes], &image.pixels[from], rowBytes);
    }
    return part;
}

} // namespace

HWDisplayObjectBig::HWDisplayObjectBig(const rt::Image& bigBitmap, double scale)
    : mWidth(bigBitmap.width * scale), mHeight(bigBitmap.height * scale)
{
    for (int top = 0; top < bigBitmap.height; top += MAX_OBJECT_HEIGHT) {
        const int height = std::min(MAX_OBJECT_HEIGHT, bigBitmap.height - top);
        for (int left = 0; left < bigBitmap.width; left += MAX_OBJECT_WIDTH) {
            // The last column takes what remains: 5000 pixels give 2048, 2048 and 904.
            const int width = std::min(MAX_OBJECT_WIDTH, bigBitmap.width - left);
            mDisplayObjects.push_back({std::make_unique<HWBitmap>(cut(bigBitmap, left, top, width, height), scale),
                                       {left * scale, top * scale}});
        }
    }
    setPos(0, 0);
}

void HWDisplayObjectBig::setPos(double x, double y)
{
    mPosition = {x, y};
    for (const Tile& tile : mDisplayObjects) tile.bitmap->setPos(x + tile.offset.x, y + tile.offset.y);
}

void HWDisplayObjectBig::render()
{
    for (const Tile& tile : mDisplayObjects) tile.bitmap->render();
}

void HWDisplayObjectBig::dispose()
{
    for (const Tile& tile : mDisplayObjects) tile.bitmap->dispose();
}

} // namespace game
