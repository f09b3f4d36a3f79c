#pragma once

#include "runtime/display/Image.h"

#include <functional>

struct _cairo;

namespace rt {

struct Rect;

// A picture of `area` at this scale, drawn by Cairo in the area's own units.
Image rasteriseWithCairo(const Rect& area, double scaleX, double scaleY, const std::function<void(_cairo*)>& draw);

} // namespace rt
