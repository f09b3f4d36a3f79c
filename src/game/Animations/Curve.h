#pragma once

#include "runtime/display/Geometry.h"

namespace game {

// The way of something that flies in a bow: it starts towards the control point, but doesn't
// get there.
struct Curve {
    rt::Point start, control, end;

    // The bow that leads through this point.
    static Curve through(rt::Point start, rt::Point waypoint, rt::Point end)
    {
        return {start, {2 * waypoint.x - (start.x + end.x) / 2, 2 * waypoint.y - (start.y + end.y) / 2}, end};
    }
    rt::Point at(double part) const
    {
        const double a = (1 - part) * (1 - part), b = 2 * part * (1 - part), c = part * part;
        return {a * start.x + b * control.x + c * end.x, a * start.y + b * control.y + c * end.y};
    }
};

} // namespace game
