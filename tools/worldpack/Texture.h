#pragma once

#include "runtime/data/Bytes.h"
#include "runtime/display/Image.h"

#include <vector>

namespace worldpack {

enum class Packing {
    compressed, // with alpha only when the picture has any
    plain       // 4 bytes a pixel
};

// A texture container: header and all mip levels. The picture lies in the top-left corner of a
// texture with sides of a power of two.
rt::Bytes makeTexture(const rt::Image& picture, Packing packing = Packing::compressed);

// The levels below the picture down to 1x1, itself first. Averages in linear light, each pixel
// with the weight of its alpha; transparent pixels take the colour around them.
std::vector<rt::Image> mipChain(rt::Image picture);

} // namespace worldpack
