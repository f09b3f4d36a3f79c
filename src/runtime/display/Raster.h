#pragma once

#include "runtime/display/Painter.h"

namespace rt {

// How a painter rasterises a drawing to show it sharply through a matrix, and where the
// pixels of that raster go. Every painter asks here, so that all give the same picture.
struct RasterPlacement {
    double scaleX = 0; // both 0: nothing to see
    double scaleY = 0;
    Matrix2D matrix; // raster pixels -> target
};

// `part`: only a part of the drawing is drawn, perhaps stretched (nine-slice). Its corners go
// where the given matrix puts them, so that neighbours meet without a gap; only the pixels
// inside come by way of the placement.
RasterPlacement placeRaster(const Drawing& drawing, bool part, const Matrix2D& matrix);

} // namespace rt
