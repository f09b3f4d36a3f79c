#pragma once

namespace game {

// The shadow beneath every character: one picture for all.
class AnimatedCharShadow {
public:
    static void init(); // reads the picture from the package
    static void reset();
    static void renderShadowXY(double x, double y, double scale = 1);
};

} // namespace game
