/*
 * Finds the crossing of two lines through determinants, then accepts it if its x lies within both
 * segments.
 */
#include "game/utils/KVNGeometry.h"

namespace game {
namespace {

bool isBetween(double value, double a, double b) { return value >= std::min(a, b) && value <= std::max(a, b); }

} // namespace

std::optional<rt::Point> KVNGeometry::segmentIntercect(rt::Point p1, rt::Point p2, rt::Point p3, rt::Point p4)
{
    // Out of upright and level lines, which have no slope to reckon with.
    constexpr double SHIFT = 0.1;
    p1.y += SHIFT;
    p2.x += SHIFT;
    p3.y += SHIFT;
    p4.x += SHIFT;
    // Parallel lines give 0. Dropping the fraction also turns a divisor smaller than 1 into 0, so
    // such nearly parallel or very short lines count as not meeting.
    const double divisor = std::trunc((p1.x - p2.x) * (p3.y - p4.y) - (p1.y - p2.y) * (p3.x - p4.x));
    if (divisor == 0) return std::nullopt;
    const double first = p1.x * p2.y - p1.y * p2.x, second = p3.x * p4.y - p3.y * p4.x;
    const rt::Point crossing{((p3.x - p4.x) * first - (p1.x - p2.x) * second) / divisor,
                             ((p3.y - p4.y) * first - (p1.y - p2.y) * second) / divisor};
    if (!isBetween(crossing.x, p1.x, p2.x) || !isBetween(crossing.x, p3.x, p4.x)) return std::nullopt;
    return crossing;
}

} // namespace game
