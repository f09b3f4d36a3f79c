#pragma once

#include "runtime/data/Bytes.h"

#include <cstdint>
#include <memory>
#include <vector>

namespace rt {

// A picture in memory: 4 bytes a pixel, R G B A, straight (not premultiplied) alpha.
struct Image {
    int width = 0;
    int height = 0;
    std::vector<std::uint8_t> pixels; // width * height * 4

    Image() = default;
    Image(int w, int h) : width(w), height(h), pixels(static_cast<std::size_t>(w) * h * 4) {}
};

// Decodes PNG, GIF (first frame), JPEG or BMP; throws std::runtime_error naming `name`.
Image decodeImage(BytesView bytes, const std::string& name);
Bytes encodePng(const Image& image);

} // namespace rt
