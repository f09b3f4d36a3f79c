/*
 * Takes a matrix apart into position, scales and the turns of its two axes, and builds it again
 * from them.
 */
#include "runtime/display/Geometry.h"

#include <numbers>

namespace rt {
namespace {

constexpr double DEGREE = std::numbers::pi / 180;

} // namespace

// A mirrored matrix has one negative scale; which one is told by the axis that points backwards.
Placement Placement::of(const Matrix2D& m)
{
    // Without a turn the scales are read off directly, free of rounding. Two negative ones go on
    // and come out as a half turn.
    if (m.b == 0 && m.c == 0 && (m.a >= 0 || m.d >= 0)) return {m.tx, m.ty, m.a, m.d};
    const bool mirrored = m.determinant() < 0;
    const double signX = mirrored && m.a < 0 ? -1 : 1;
    const double signY = mirrored && signX > 0 ? -1 : 1;
    const double turnX = std::atan2(signX * m.b, signX * m.a) / DEGREE;
    const double turnY = std::atan2(-signY * m.c, signY * m.d) / DEGREE;
    // For a = d = -1 and b = c = 0 the turns are 180 and -180; the remainder makes their
    // difference of -360 a skew of 0.
    return {m.tx,
            m.ty,
            signX * std::hypot(m.a, m.b),
            signY * std::hypot(m.c, m.d),
            turnX,
            std::remainder(turnY - turnX, 360)};
}

Matrix2D Placement::matrix() const
{
    if (rotation == 0 && skew == 0) return {scaleX, 0, 0, scaleY, x, y};
    const double turnX = rotation * DEGREE, turnY = (rotation + skew) * DEGREE;
    return {
        scaleX * std::cos(turnX), scaleX * std::sin(turnX), -scaleY * std::sin(turnY), scaleY * std::cos(turnY), x, y};
}

} // namespace rt
