#pragma once

namespace game {

// Stand-in.
class GloomManager {
public:
    bool isTileUnderGloom(double x, double y) const { return false; }
};

} // namespace game
