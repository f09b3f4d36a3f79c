#pragma once

#include "runtime/display/Picture.h"

#include <array>

namespace rt {

// How a nine-slice clip is stretched: along each axis the outer parts keep their size and
// the middle takes the rest.
struct NineSlice {
    struct Axis {
        std::array<double, 4> from{}; // edge, begin and end of the middle, edge
        std::array<double, 4> to{};

        Axis() = default;
        Axis(double edge, double begin, double end, double farEdge);
        void stretch(double size);
        static double move(double value, const std::array<double, 4>& from, const std::array<double, 4>& to);
    };
    Axis x, y;

    Point apply(Point point) const { return {Axis::move(point.x, x.from, x.to), Axis::move(point.y, y.from, y.to)}; }
    Point revert(Point point) const { return {Axis::move(point.x, x.to, x.from), Axis::move(point.y, y.to, y.from)}; }
    Rect apply(const Rect& rect) const;
};

// A fixed drawing in a clip.
class ClipArt : public Picture {
public:
    explicit ClipArt(std::shared_ptr<const Drawing> drawing) : mDrawing(std::move(drawing)) {}

    // In the coordinates of the clip; null: drawn as it is.
    std::shared_ptr<const NineSlice> slices;

    Rect unslicedBounds() const { return matrix().apply(mDrawing->bounds()); } // in the clip's coordinates
    Rect localBounds() const override;
    bool hitTest(Point local) const override;
    void paint(Painter& painter, const Matrix2D& matrix, const ColorTransform& color) const override;

private:
    std::shared_ptr<const Drawing> mDrawing;
};

} // namespace rt
