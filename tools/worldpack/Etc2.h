#pragma once

#include "runtime/data/Bytes.h"
#include "runtime/display/Image.h"

namespace worldpack {

// The ETC2 blocks of a picture, row after row: RGB8 (8 bytes a 4x4 block) or, with alpha,
// RGBA8 (16 bytes a block). A side that is no multiple of four is continued with its last pixels.
rt::Bytes encodeEtc2(const rt::Image& image, bool alpha);

} // namespace worldpack
