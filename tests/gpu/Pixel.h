#pragma once

#include "runtime/display/Image.h"

// The colour at a place of a picture, without its alpha.
inline std::uint32_t pixel(const rt::Image& image, int x, int y)
{
    const std::uint8_t* p = &image.pixels[static_cast<std::size_t>((y * image.width + x) * 4)];
    return static_cast<std::uint32_t>(p[0] << 16 | p[1] << 8 | p[2]);
}
