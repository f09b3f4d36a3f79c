/*
 * Holds pixels that can be shared until they are changed, and the display nodes that paint them or
 * plain rectangles. Changes to a BitmapData get their image from forChange, which first copies one
 * that it doesn't own, and finish with changed, which gives the content a new version. Bitmap
 * hands image and version to the painter together, while Shape keeps a list of rectangles and
 * works from that.
 */
#include "runtime/display/Bitmap.h"

#include "runtime/clips/CpuPainter.h"

#include <algorithm>
#include <cmath>
#include <stdexcept>

namespace rt {

BitmapData::BitmapData(int width, int height)
{
    if (width < 0 || height < 0)
        throw std::invalid_argument("a bitmap of " + std::to_string(width) + " x " + std::to_string(height));
    auto image = std::make_shared<Image>(width, height);
    // mOwn is the writable view of the image in mImage. It is set only for an image made by this
    // object, and null means that the image must be copied before a change.
    mOwn = image.get();
    mImage = std::move(image);
    changed();
}

BitmapData::BitmapData(Image image) : BitmapData(std::make_shared<const Image>(std::move(image))) {}

BitmapData::BitmapData(std::shared_ptr<const Image> image) : mImage(std::move(image)) { changed(); }

Image& BitmapData::forChange()
{
    if (!mOwn) {
        auto copy = std::make_shared<Image>(*mImage);
        mOwn = copy.get();
        mImage = std::move(copy);
    }
    return *mOwn;
}

void BitmapData::changed()
{
    // One counter for all bitmaps, so two of them don't get the same version here. It isn't
    // atomic: bitmaps mustn't be made or changed on several threads at once.
    static std::uint64_t last = 0;
    mVersion = ++last;
}

void BitmapData::draw(const DisplayObject& node, const Matrix2D& matrix)
{
    CpuPainter painter(forChange());
    node.paint(painter, matrix, {});
    changed();
}

void BitmapData::draw(const BitmapData& source, const Matrix2D& matrix, bool smooth)
{
    // Drawn onto itself, a bitmap needs a copy to read from, or it would read pixels that it has
    // already painted over.
    const auto image = &source == this ? std::make_shared<const Image>(*mImage) : source.image();
    CpuPainter(forChange()).drawImage(image, source.version(), smooth, matrix, {});
    changed();
}

void BitmapData::fillRect(const Rect& rect, std::uint32_t rgb, double alpha)
{
    // Limits first, then cuts off the fraction: in a width of 10, -5 to 12.7 covers columns 0 to
    // 9, and 1.6 to 3.9 covers columns 1 and 2.
    const auto edge = [](double value, int limit) { return static_cast<int>(std::clamp(value, 0.0, double(limit))); };
    const int left = edge(rect.x, width()), right = edge(rect.right(), width());
    const int top = edge(rect.y, height()), bottom = edge(rect.bottom(), height());
    const auto channel = [rgb](int shift) { return static_cast<std::uint8_t>(rgb >> shift); };
    // Red, green, blue, alpha. The pixel replaces what was there and isn't blended with it; an
    // alpha of 0.5 is stored as 128.
    const std::uint8_t pixel[] = {channel(16), channel(8), channel(0),
                                  static_cast<std::uint8_t>(std::lround(std::clamp(alpha, 0.0, 1.0) * 255))};
    std::uint8_t* pixels = forChange().pixels.data();
    for (int y = top; y < bottom; ++y)
        for (int x = left; x < right; ++x) std::copy_n(pixel, 4, pixels + offsetOf(x, y));
    changed();
}

std::size_t BitmapData::offsetOf(double x, double y) const
{
    x = std::trunc(x), y = std::trunc(y);
    // The size of the pixel data stands for "outside". Written as a negated condition so that NaN
    // ends up here as well. -0.5 is cut to zero and still counts as inside.
    if (!(x >= 0 && y >= 0 && x < width() && y < height())) return mImage->pixels.size();
    // With a width of 10, (3.7, 2) gives (2 * 10 + 3) * 4 = 92.
    return (static_cast<std::size_t>(y) * width() + static_cast<std::size_t>(x)) * 4;
}

std::uint32_t BitmapData::getPixel(double x, double y) const { return getPixel32(x, y) & 0xffffff; }

std::uint32_t BitmapData::getPixel32(double x, double y) const
{
    const std::size_t offset = offsetOf(x, y);
    // Outside reads as 0, the same as a fully transparent black pixel.
    if (offset >= mImage->pixels.size()) return 0;
    const std::uint8_t* pixel = mImage->pixels.data() + offset;
    // The bytes 10, 20, 30, 255 give 0xFF0A141E. Alpha is widened first because shifting it as an
    // int could reach the sign bit.
    return std::uint32_t{pixel[3]} << 24 | pixel[0] << 16 | pixel[1] << 8 | pixel[2];
}

// ---- nodes

Rect Bitmap::localBounds() const
{
    return bitmapData ? Rect{0, 0, double(bitmapData->width()), double(bitmapData->height())} : Rect{};
}

void Bitmap::paint(Painter& painter, const Matrix2D& matrix, const ColorTransform& color) const
{
    if (bitmapData) painter.drawImage(bitmapData->image(), bitmapData->version(), smoothing, matrix, color);
}

void Shape::drawRect(const Rect& rect, std::uint32_t rgb, double alpha) { mRects.push_back({rect, rgb, alpha}); }
void Shape::clear() { mRects.clear(); }

Rect Shape::localBounds() const
{
    Rect all;
    for (const Filled& filled : mRects) all = all.united(filled.rect);
    return all;
}

bool Shape::hitTest(Point local) const
{
    // Tests the rectangles themselves, so a gap between them isn't hit although localBounds covers
    // it. Alpha plays no part: an invisible rectangle is hit too.
    return std::any_of(mRects.begin(), mRects.end(),
                       [local](const Filled& filled) { return filled.rect.contains(local); });
}

void Shape::paint(Painter& painter, const Matrix2D& matrix, const ColorTransform& color) const
{
    // Painted in the order they were added, so later rectangles lie on top.
    for (const Filled& filled : mRects) painter.fillRect(filled.rect, filled.rgb, filled.alpha, matrix, color);
}

} // namespace rt
