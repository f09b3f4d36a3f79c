#pragma once

#include "game/Renderer/HWBitmap.h"

#include <optional>

namespace rt {
class DisplayObject;
}

namespace game {

// A copy of a node of the display tree as it looks now, at its unscaled size. With `autoScale`
// it is shown at the size that the node has on the stage.
class HWDispayObject : public HWBitmap {
public:
    // Without a matrix, the top left of the drawing comes to lie at the copy's own.
    explicit HWDispayObject(const rt::DisplayObject& mc, const std::optional<rt::Matrix2D>& matrix = {},
                            bool autoScale = false);
};

} // namespace game
