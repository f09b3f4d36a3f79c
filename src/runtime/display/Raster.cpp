#include "runtime/display/Raster.h"

#include <atomic>

namespace rt {

namespace {

constexpr double LARGEST_RASTER = 4096; // of a raster, in pixels
constexpr double LARGEST_PART_SCALE = 4;

// A few fixed scales for stretched parts: a growing bar isn't rasterised anew at every width.
double steppedScale(double scale) { return std::min(LARGEST_PART_SCALE, std::exp2(std::ceil(std::log2(scale)))); }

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

    if (part && std::abs(scaleX - scaleY) > 1e-3 * scaleX) {
        scaleX = steppedScale(scaleX);
        scaleY = steppedScale(scaleY);
    }
    scaleX = std::min(scaleX, LARGEST_RASTER / bounds.width);
    scaleY = std::min(scaleY, LARGEST_RASTER / bounds.height);

    Matrix2D place =
        Matrix2D::scaling(1 / scaleX, 1 / scaleY).then(Matrix2D::translation(bounds.x, bounds.y)).then(matrix);
    // Upright drawings lie on whole pixels: letters and fine lines stay sharp.
    if (place.b == 0 && place.c == 0) {
        place.tx = std::round(place.tx);
        place.ty = std::round(place.ty);
    }
    return {scaleX, scaleY, place};
}

} // namespace rt
