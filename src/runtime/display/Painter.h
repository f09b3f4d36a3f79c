#pragma once

#include "runtime/display/Geometry.h"
#include "runtime/display/Image.h"

#include <cstdint>
#include <memory>

namespace rt {

// Something that looks the same whenever it is drawn: a vector piece of a clip, a
// laid-out text, a filled shape. A painter rasterises it once per scale and keeps
// the result under `id`; a drawing that changes is a new drawing.
class Drawing {
public:
    Drawing();
    virtual ~Drawing() = default;
    Drawing(const Drawing&) = delete;
    Drawing& operator=(const Drawing&) = delete;

    std::uint64_t id() const { return mId; }
    virtual Rect bounds() const = 0;
    // The whole drawing at this scale: pixel (0, 0) is the top-left corner of
    // `bounds`, the size is bounds x scale, rounded up.
    virtual Image rasterise(double scaleX, double scaleY) const = 0;
    // Whether the point lies on the drawn shape (whatever its alpha).
    virtual bool contains(Point point) const { return bounds().contains(point); }

private:
    std::uint64_t mId;
};

enum class BlendMode {
    normal,
    layer, // children are composed by themselves first, then drawn as one
    erase  // takes away what its own layer holds beneath it
};

// Where the display tree is drawn: on the screen through an atlas, or into a bitmap.
// Both give the same picture.
class Painter {
public:
    virtual ~Painter() = default;

    // `part` is in the drawing's own units, the whole of it when empty; it is drawn through `matrix`.
    virtual void draw(const std::shared_ptr<const Drawing>& drawing, const Rect& part, const Matrix2D& matrix,
                      const ColorTransform& color) = 0;
    // `version` changes whenever the pixels did; no two images share one.
    virtual void drawImage(const std::shared_ptr<const Image>& image, std::uint64_t version, bool smooth,
                           const Matrix2D& matrix, const ColorTransform& color) = 0;
    // A rectangle in one colour (0xRRGGBB).
    virtual void fillRect(const Rect& rect, std::uint32_t rgb, double alpha, const Matrix2D& matrix,
                          const ColorTransform& color) = 0;

    // Everything until endGroup is composed by itself, its colours mixed by `adjustment`
    // (seldom more than the identity), and then drawn with this mode and colour.
    virtual void beginGroup(BlendMode mode, const ColorTransform& color, const ColorMatrix& adjustment) = 0;
    virtual void endGroup() = 0;
    // What is drawn between beginMask and beginMasked is the mask of what follows, until endMasked.
    virtual void beginMask() = 0;
    virtual void beginMasked() = 0;
    virtual void endMasked() = 0;
};

} // namespace rt
