/*
 * Draws a fixed drawing in a clip, either whole or cut into nine cells that stretch separately.
 * The slices work in the clip's coordinates, while bounds, hit tests and painting start from the
 * drawing's own, so each goes through the node's matrix, then the slices, then back. Axis holds
 * the cuts before and after stretching, and the same piecewise mapping serves both directions.
 */
#include "runtime/display/ClipArt.h"

namespace rt {

NineSlice::Axis::Axis(double edge, double begin, double end, double farEdge)
    : from{edge, std::clamp(begin, edge, farEdge), std::clamp(end, edge, farEdge), farEdge}, to(from)
{
}

// The edges move as if the whole were scaled, so that what is centred stays centred.
// Below the size of the outer parts there is no middle left, and they shrink.
void NineSlice::Axis::stretch(double size)
{
    // With cuts 0, 10, 90, 100, a size of 200 gives 0, 10, 190, 200; a size of 10 halves the outer
    // parts and gives 0, 5, 5, 10.
    const double natural = from[3] - from[0];
    if (natural <= 0) return;
    const double near = from[1] - from[0], far = from[3] - from[2];
    const double shrink = near + far > size ? std::max(size, 0.0) / (near + far) : 1;
    to[0] = from[0] * size / natural;
    to[3] = from[3] * size / natural;
    to[1] = to[0] + near * shrink;
    to[2] = to[3] - far * shrink;
}

double NineSlice::Axis::move(double value, const std::array<double, 4>& from, const std::array<double, 4>& to)
{
    if (value <= from[0]) return value - from[0] + to[0];
    for (int i = 1; i < 4; ++i)
        if (value <= from[i]) {
            const double size = from[i] - from[i - 1];
            // A part without length has no slope to divide by, so its end is taken.
            return size > 0 ? to[i - 1] + (value - from[i - 1]) * (to[i] - to[i - 1]) / size : to[i];
        }
    return value - from[3] + to[3];
}

Rect NineSlice::apply(const Rect& rect) const
{
    const Point corner = apply(Point{rect.x, rect.y}), opposite = apply(Point{rect.right(), rect.bottom()});
    return {corner.x, corner.y, opposite.x - corner.x, opposite.y - corner.y};
}

Rect ClipArt::localBounds() const
{
    return slices ? matrix().inverted().apply(slices->apply(unslicedBounds())) : mDrawing->bounds();
}

bool ClipArt::hitTest(Point local) const
{
    // The point goes back to where it lay before stretching, since the drawing knows only its
    // unstretched shape.
    if (slices) local = matrix().inverted().apply(slices->revert(matrix().apply(local)));
    return mDrawing->contains(local);
}

void ClipArt::paint(Painter& painter, const Matrix2D& target, const ColorTransform& color) const
{
    if (!slices) {
        painter.draw(mDrawing, {}, target, color);
        return;
    }
    // The target already contains this node's matrix; undoing it first leaves the way from the
    // clip to the output.
    const Matrix2D toArt = matrix().inverted(), fromClip = toArt.then(target);
    const Rect whole = mDrawing->bounds();
    const auto& [x, y] = *slices;
    for (int row = 0; row < 3; ++row)
        for (int column = 0; column < 3; ++column) {
            const Rect cell{x.from[column], y.from[row], x.from[column + 1] - x.from[column],
                            y.from[row + 1] - y.from[row]};
            if (cell.isEmpty()) continue;
            const Rect part = toArt.apply(cell).intersection(whole);
            if (part.isEmpty()) continue;
            const double scaleX = (x.to[column + 1] - x.to[column]) / cell.width;
            const double scaleY = (y.to[row + 1] - y.to[row]) / cell.height;
            // The offset pins the cell's corner: 10..90 stretched to 10..190 has scale 2.25 and
            // offset -12.5.
            const Matrix2D stretch{scaleX, 0, 0, scaleY, x.to[column] - cell.x * scaleX, y.to[row] - cell.y * scaleY};
            painter.draw(mDrawing, part, matrix().then(stretch).then(fromClip), color);
        }
}

} // namespace rt
