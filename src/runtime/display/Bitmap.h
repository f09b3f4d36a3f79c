#pragma once

#include "runtime/display/Image.h"
#include "runtime/display/Picture.h"

namespace rt {

// Pixels that the game draws into and reads. Transparent when made.
class BitmapData {
public:
    BitmapData(int width, int height);
    explicit BitmapData(Image image);
    explicit BitmapData(std::shared_ptr<const Image> image); // copied only when drawn into

    int width() const { return mImage->width; }
    int height() const { return mImage->height; }
    std::shared_ptr<const Image> image() const { return mImage; }
    std::uint64_t version() const { return mVersion; }

    // Draws the node's content in its own coordinates through `matrix` only:
    // the node's own position, scale, colour, mask and visibility are ignored.
    void draw(const DisplayObject& node, const Matrix2D& matrix = {});
    void draw(const BitmapData& source, const Matrix2D& matrix = {}, bool smooth = true);
    // Replaces the pixels; alpha 0 clears them.
    void fillRect(const Rect& rect, std::uint32_t rgb, double alpha);
    // 0xRRGGBB, 0 outside; coordinates are cut toward zero.
    std::uint32_t getPixel(double x, double y) const;
    std::uint32_t getPixel32(double x, double y) const; // 0xAARRGGBB

private:
    std::size_t offsetOf(double x, double y) const; // of a pixel's first byte; past the end when outside
    Image& forChange();
    void changed();

    std::shared_ptr<const Image> mImage;
    Image* mOwn = nullptr; // the same, once it belongs to nobody else
    std::uint64_t mVersion = 0;
};

class Bitmap : public Picture {
public:
    explicit Bitmap(std::shared_ptr<BitmapData> data = nullptr, bool smoothing = false)
        : bitmapData(std::move(data)), smoothing(smoothing)
    {
    }
    std::shared_ptr<BitmapData> bitmapData;
    bool smoothing;

    Rect localBounds() const override;
    void paint(Painter& painter, const Matrix2D& matrix, const ColorTransform& color) const override;
};

// Rectangles drawn by code.
class Shape : public Picture {
public:
    void drawRect(const Rect& rect, std::uint32_t rgb, double alpha = 1);
    void clear();

    Rect localBounds() const override;
    bool hitTest(Point local) const override;
    void paint(Painter& painter, const Matrix2D& matrix, const ColorTransform& color) const override;

private:
    struct Filled {
        Rect rect;
        std::uint32_t rgb;
        double alpha;
    };
    std::vector<Filled> mRects;
};

} // namespace rt
