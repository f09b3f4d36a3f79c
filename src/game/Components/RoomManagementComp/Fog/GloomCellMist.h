#pragma once

#include "game/Renderer/HWBitmap.h"

#include <array>

namespace game {

// The fog of one cell as a picture of its own: it thins out towards ground that is open.
class GloomCellMist : public HWBitmap {
public:
    // The neighbours clockwise, beginning with the one at the upper right.
    using CoveredNeighbours = std::array<bool, 4>;
    // `beyondCorners`: those between each of them and the next.
    explicit GloomCellMist(const CoveredNeighbours& isCovered,
                           const CoveredNeighbours& beyondCorners = {true, true, true, true});
};

} // namespace game
