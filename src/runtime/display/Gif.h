#pragma once

#include "runtime/display/Image.h"

#include <string>

namespace rt {

// The first picture of a GIF file, on the file's canvas. Throws std::runtime_error naming `name`.
Image decodeGif(BytesView bytes, const std::string& name);

// Throws unless a picture of this size is accepted from outside.
void checkPictureSize(const std::string& name, unsigned width, unsigned height);

} // namespace rt
