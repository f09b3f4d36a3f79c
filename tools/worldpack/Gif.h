#pragma once

#include "runtime/data/Bytes.h"
#include "runtime/display/Image.h"

namespace worldpack {

// Which pixels of a picture can be hit: black where it is seen, white where it is clear.
rt::Bytes makeCollisionGif(const rt::Image& picture);

} // namespace worldpack
