#pragma once

#include "runtime/display/Geometry.h"

#include <optional>

namespace game {

// Whether two lines meet, for deciding if a tile stands in the way. Errs to the safe side:
// lines that nearly meet count as meeting, and only the x of the place is looked at.
class KVNGeometry {
public:
    // Where p1-p2 and p3-p4 meet.
    static std::optional<rt::Point> segmentIntercect(rt::Point p1, rt::Point p2, rt::Point p3, rt::Point p4);
    static bool segmentIntercect2(double p1x, double p1y, double p2x, double p2y, double p3x, double p3y, double p4x,
                                  double p4y)
    {
        return segmentIntercect({p1x, p1y}, {p2x, p2y}, {p3x, p3y}, {p4x, p4y}).has_value();
    }
};

} // namespace game
