#pragma once

#include <array>

namespace game {

// What makes the renderer's unit quad one sprite: its size and offset, and the part of the
// texture that it shows.
struct SpriteConstants {
    float width = 0, height = 0;
    float uExtent = 0, vExtent = 0;
    float xOffset = 0, yOffset = 0;
    float uOrigin = 0, vOrigin = 0;

    std::array<float, 8> registers() const
    {
        return {width, height, uExtent, vExtent, xOffset, yOffset, uOrigin, vOrigin};
    }
    bool operator==(const SpriteConstants&) const = default;
};

} // namespace game
