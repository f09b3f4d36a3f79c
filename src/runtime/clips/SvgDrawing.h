#pragma once

#include "runtime/display/Painter.h"

#include <string>

namespace rt {

// A fixed piece of a clip: SVG elements that are drawn as one.
class SvgDrawing : public Drawing {
public:
    // `definitions`: what the elements refer to (gradients, styles). Throws std::runtime_error
    // when the piece can't be drawn.
    SvgDrawing(std::string definitions, std::string elements);

    Rect bounds() const override { return mBounds; }
    Image rasterise(double scaleX, double scaleY) const override;
    bool contains(Point point) const override;

private:
    std::string mDefinitions;
    std::string mElements;
    Rect mBounds;         // whole units, so that pixels of neighbouring pieces fall together
    mutable Image mShape; // for contains: every shape fully opaque
};

} // namespace rt
