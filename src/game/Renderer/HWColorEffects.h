#pragma once

#include <array>

namespace game {

// Colour multipliers (r, g, b, a) of things drawn on the GPU.
struct HWColorEffects {
    using Color = std::array<float, 4>;

    static constexpr Color none{1, 1, 1, 1};
    static constexpr Color queue{0.55F, 0.55F, 0.55F, 0.5F}; // waits in the interaction queue
    static constexpr Color placeable{1, 2, 1, 1};            // may be put down here
    static constexpr Color nonPlaceable{1, 0.3F, 0.3F, 1};
    static constexpr Color highlight{1.35F, 1.35F, 1.35F, 1};
    static constexpr Color gloom{0.5F, 0.5F, 0.5F, 1};
    static constexpr Color zero{0, 0, 0, 0}; // no skin tone
};

} // namespace game
