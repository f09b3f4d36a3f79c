#include "runtime/display/Image.h"

#include <SDL_image.h>
#include <png.h>

#include <algorithm>
#include <mutex>
#include <stdexcept>

namespace rt {

namespace {

constexpr unsigned LARGEST_SIDE = 8192;

[[noreturn]] void fail(const std::string& name, const std::string& why) { throw std::runtime_error(name + ": " + why); }

void checkSize(const std::string& name, unsigned width, unsigned height)
{
    if (width == 0 || height == 0 || width > LARGEST_SIDE || height > LARGEST_SIDE) {
        fail(name, "a picture of " + std::to_string(width) + " x " + std::to_string(height) + " pixels isn't accepted");
    }
}

Image decodePng(BytesView bytes, const std::string& name)
{
    png_image png{};
    png.version = PNG_IMAGE_VERSION;
    if (!png_image_begin_read_from_memory(&png, bytes.data(), bytes.size())) fail(name, png.message);
    png.format = PNG_FORMAT_RGBA;
    try {
        checkSize(name, png.width, png.height);
        Image image(static_cast<int>(png.width), static_cast<int>(png.height));
        if (!png_image_finish_read(&png, nullptr, image.pixels.data(), 0, nullptr)) fail(name, png.message);
        return image;
    } catch (...) {
        png_image_free(&png);
        throw;
    }
}

// The size that a JPEG file states, before its pixels are decoded.
std::pair<unsigned, unsigned> jpegSize(BytesView b)
{
    for (std::size_t at = 2; at + 9 < b.size() && b[at] == 0xff;) {
        const unsigned marker = b[at + 1];
        const bool frame = marker >= 0xc0 && marker <= 0xcf && marker != 0xc4 && marker != 0xc8 && marker != 0xcc;
        if (frame) return {b[at + 7] << 8 | b[at + 8], b[at + 5] << 8 | b[at + 6]};
        at += marker == 0xff ? 1 : 2 + (b[at + 2] << 8 | b[at + 3]);
    }
    return {0, 0};
}

bool startsWith(BytesView bytes, std::string_view magic) { return asText(bytes).starts_with(magic); }

void checkStatedSize(BytesView b, const std::string& name)
{
    const auto little = [&](std::size_t at) { return unsigned(b[at] | b[at + 1] << 8); };
    if (b.size() < 26) fail(name, "too short for a picture");
    if (startsWith(b, "GIF8")) {
        checkSize(name, little(6), little(8));
    } else if (startsWith(b, "BM")) {
        if (little(20) || (little(24) && little(24) != 0xffff)) fail(name, "the picture is too large");
        checkSize(name, little(18), little(24) ? 65536 - little(22) : little(22)); // negative: stored top down
    } else if (startsWith(b, "\xff\xd8")) {
        const auto [width, height] = jpegSize(b);
        checkSize(name, width, height);
    } else {
        fail(name, "no PNG, GIF, JPEG or BMP picture");
    }
}

} // namespace

Image decodeImage(BytesView bytes, const std::string& name)
{
    if (startsWith(bytes, "\x89PNG")) return decodePng(bytes, name);
    checkStatedSize(bytes, name);

    static std::once_flag started; // pictures are decoded on several workers
    std::call_once(started, [] { IMG_Init(IMG_INIT_JPG); });
    using Surface = std::unique_ptr<SDL_Surface, decltype(&SDL_FreeSurface)>;
    SDL_RWops* stream = SDL_RWFromConstMem(bytes.data(), static_cast<int>(bytes.size()));
    const Surface decoded(IMG_Load_RW(stream, 1), SDL_FreeSurface);
    if (!decoded) fail(name, IMG_GetError());
    const Surface rgba(SDL_ConvertSurfaceFormat(decoded.get(), SDL_PIXELFORMAT_RGBA32, 0), SDL_FreeSurface);
    if (!rgba) fail(name, SDL_GetError());

    Image image(rgba->w, rgba->h);
    const auto* from = static_cast<const std::uint8_t*>(rgba->pixels);
    const std::size_t rowBytes = image.width * std::size_t{4};
    for (int y = 0; y < image.height; ++y) {
        std::copy_n(from + std::size_t(y) * rgba->pitch, rowBytes, image.pixels.data() + y * rowBytes);
    }
    return image;
}

Bytes encodePng(const Image& image)
{
    png_image png{};
    png.version = PNG_IMAGE_VERSION;
    png.width = static_cast<png_uint_32>(image.width);
    png.height = static_cast<png_uint_32>(image.height);
    png.format = PNG_FORMAT_RGBA;
    png_alloc_size_t size = PNG_IMAGE_PNG_SIZE_MAX(png);
    Bytes bytes(size);
    if (!png_image_write_to_memory(&png, bytes.data(), &size, 0, image.pixels.data(), 0, nullptr)) {
        throw std::runtime_error(std::string("PNG: ") + png.message);
    }
    bytes.resize(size);
    return bytes;
}

} // namespace rt
