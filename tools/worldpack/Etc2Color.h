#pragma once

#include <array>
#include <cstdint>

namespace worldpack {

// The 16 pixels of a block in the format's order (column after column), one array a channel.
struct BlockPixels {
    alignas(16) std::array<std::array<float, 16>, 3> channel; // red, green, blue: 0..255
};

// The colour half of a block: whichever of the format's five modes comes closest.
std::uint64_t encodeColorBlock(const BlockPixels& pixels);

} // namespace worldpack
