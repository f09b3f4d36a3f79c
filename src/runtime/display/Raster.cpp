#include "runtime/display/Raster.h"

#include <algorithm>
#include <atomic>
#include <cmath>

namespace rt {

namespace {

constexpr double LARGEST_RASTER = 4096; // of a raster, in pixels
constexpr double SMALLEST_PART_SCALE = 0.5, LARGEST_PART_SCALE = 4;

// A few fixed scales for stretched parts: a growing bar isn't rasterised anew at every width. None is so small that
// the drawing's soft edge would run into a part that is squeezed to a line.
double steppedScale(double scale)
{
    return std::clamp(std::exp2(std::ceil(std::log2(scale))), SMALLEST_PART_SCALE, LARGEST_PART_SCALE);
}

} // namespace

Drawing::Drawing()
{
    static std::atomic<std::uint64_t> count = 0;
    mId = ++count;
}

RasterPlacement placeRaster(const Drawing& drawing, bool part, const Matrix2D& matrix)
{
    const Rect bounds = drawing.bounds();
    double scaleX = std::hypot(matrix.a, matrix.b);
    double scaleY = std::hypot(matrix.c, matrix.d);
    if (bounds.isEmpty() || !(scaleX > 1e-6) || !(scaleY > 1e-6)) return {};

    const bool isStretched = part && std::abs(scaleX - scaleY) > 1e-3 * scaleX;
    const bool isNarrow = isStretched && scaleX < SMALLEST_PART_SCALE;
    const bool isLow = isStretched && scaleY < SMALLEST_PART_SCALE;
    if (isStretched) {
        scaleX = steppedScale(scaleX);
        scaleY = steppedScale(scaleY);
    }
    scaleX = std::min(scaleX, LARGEST_RASTER / bounds.width);
    scaleY = std::min(scaleY, LARGEST_RASTER / bounds.height);

    Matrix2D place =
        Matrix2D::scaling(1 / scaleX, 1 / scaleY).then(Matrix2D::translation(bounds.x, bounds.y)).then(matrix);
    // Upright drawings lie on whole pixels: letters and fine lines stay sharp. In a squeezed part, a pixel is a long
    // way.
    if (place.b == 0 && place.c == 0) {
        if (!isNarrow) place.tx = std::round(place.tx);
        if (!isLow) place.ty = std::round(place.ty);
    }
    return {scaleX, scaleY, place};
}

} // namespace rt
