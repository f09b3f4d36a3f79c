/*
 * Turns PNG, GIF, JPEG and BMP bytes into RGBA pixels, and pixels back into a PNG. The first bytes
 * choose the decoder, whatever the name says; the name serves for error messages. For each kind
 * the size stated in the file is checked before its pixels are decoded, so that a small file can't
 * demand a huge picture. PNG goes through libpng, GIF through its own decoder, and the others
 * through SDL_image.
 */
#include "runtime/display/Image.h"

#include "runtime/display/Gif.h"

#include <SDL_image.h>
#include <png.h>

#include <algorithm>
#include <mutex>
#include <stdexcept>

namespace rt {

namespace {

// At this limit a picture takes 8192 x 8192 x 4 = 268435456 bytes.
constexpr unsigned LARGEST_SIDE = 8192;

[[noreturn]] void fail(const std::string& name, const std::string& why) { throw std::runtime_error(name + ": " + why); }

Image decodePng(BytesView bytes, const std::string& name)
{
    png_image png{};
    png.version = PNG_IMAGE_VERSION;
    // Reads only the header, so the size can be refused before memory is taken for the pixels.
    if (!png_image_begin_read_from_memory(&png, bytes.data(), bytes.size())) fail(name, png.message);
    png.format = PNG_FORMAT_RGBA;
    try {
        checkPictureSize(name, png.width, png.height);
        Image image(static_cast<int>(png.width), static_cast<int>(png.height));
        if (!png_image_finish_read(&png, nullptr, image.pixels.data(), 0, nullptr)) fail(name, png.message);
        return image;
    } catch (...) {
        // libpng holds its reading state between the two calls, and an exception from the size
        // check or the allocation would leak it.
        png_image_free(&png);
        throw;
    }
}

// Sizes as files state them, read before anything is decoded. Bytes outside count as 0.
class SizeReader {
public:
    using Size = std::pair<unsigned, unsigned>;
    explicit SizeReader(BytesView bytes) : mBytes(bytes) {}

    Size jpeg() const
    {
        // Goes from segment to segment. The stated length counts its own two bytes but not the two
        // of the marker: at 2, a length of 16 leads to 20. A repeated 0xff is filling, skipped
        // singly. Bytes outside being 0, the loop ends, and a file without a frame yields 0 x 0,
        // which the size check refuses.
        for (std::size_t at = 2; byte(at) == 0xff;) {
            const unsigned marker = byte(at + 1);
            const bool frame = marker >= 0xc0 && marker <= 0xcf && marker != 0xc4 && marker != 0xc8 && marker != 0xcc;
            if (frame) return {big(at + 7), big(at + 5)};
            at += marker == 0xff ? 1 : 2 + big(at + 2);
        }
        return {};
    }
    Size bmp() const
    {
        const auto absolute = [](std::uint32_t value) { return value >> 31 ? 0 - value : value; }; // below 0: top down
        const auto word = [&](std::size_t at) { return little(at) | little(at + 2) << 16; };
        // The short header has 16-bit sizes, others 32-bit ones. A height of 0xffffff9c, -100,
        // counts as 100; a negative width stays huge and is refused.
        if (word(14) == 12) return {little(18), little(20)};
        return {word(18), absolute(word(22))};
    }

private:
    unsigned byte(std::size_t at) const { return at < mBytes.size() ? mBytes[at] : 0; }
    unsigned little(std::size_t at) const { return byte(at) | byte(at + 1) << 8; }
    unsigned big(std::size_t at) const { return byte(at) << 8 | byte(at + 1); }
    BytesView mBytes;
};

bool startsWith(BytesView bytes, std::string_view magic) { return asText(bytes).starts_with(magic); }

// Comes after the tests for PNG and GIF, so what is neither JPEG nor BMP is turned away here.
void checkStatedSize(BytesView bytes, const std::string& name)
{
    const SizeReader sizes(bytes);
    const bool isBmp = startsWith(bytes, "BM");
    if (!isBmp && !startsWith(bytes, "\xff\xd8")) fail(name, "no PNG, GIF, JPEG or BMP picture");
    const auto [width, height] = isBmp ? sizes.bmp() : sizes.jpeg();
    checkPictureSize(name, width, height);
}

} // namespace

void checkPictureSize(const std::string& name, unsigned width, unsigned height)
{
    // GIF canvases and pictures pass through this as well. A side of exactly 8192 is still
    // accepted.
    if (width == 0 || height == 0 || width > LARGEST_SIDE || height > LARGEST_SIDE) {
        fail(name, "a picture of " + std::to_string(width) + " x " + std::to_string(height) + " pixels isn't accepted");
    }
}

Image decodeImage(BytesView bytes, const std::string& name)
{
    if (startsWith(bytes, "\x89PNG")) return decodePng(bytes, name);
    if (startsWith(bytes, "GIF8")) return decodeGif(bytes, name);
    checkStatedSize(bytes, name);

    static std::once_flag started; // pictures are decoded on several workers
    std::call_once(started, [] { IMG_Init(IMG_INIT_JPG); });
    using Surface = std::unique_ptr<SDL_Surface, decltype(&SDL_FreeSurface)>;
    // The stream reads from the caller's bytes without copying them. The loaders don't close it,
    // so the pointer does.
    const std::unique_ptr<SDL_RWops, decltype(&SDL_RWclose)> stream(
        SDL_RWFromConstMem(bytes.data(), static_cast<int>(bytes.size())), SDL_RWclose);
    const auto load = startsWith(bytes, "BM") ? IMG_LoadBMP_RW : IMG_LoadJPG_RW; // no other kind, whose size is unknown
    const Surface decoded(load(stream.get()), SDL_FreeSurface);
    if (!decoded) fail(name, IMG_GetError());
    // Brings any pixel format, palettes included, to the bytes red, green, blue, alpha in this
    // order on every machine.
    const Surface rgba(SDL_ConvertSurfaceFormat(decoded.get(), SDL_PIXELFORMAT_RGBA32, 0), SDL_FreeSurface);
    if (!rgba) fail(name, SDL_GetError());

    Image image(rgba->w, rgba->h);
    const auto* from = static_cast<const std::uint8_t*>(rgba->pixels);
    const std::size_t rowBytes = image.width * std::size_t{4};
    // Rows of a surface may be padded, so its pitch can exceed rowBytes and one copy of the whole
    // wouldn't do.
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
    // An upper bound for the finished file, so one call to write is enough. That call sets size to
    // the bytes really used, and the rest is cut off.
    png_alloc_size_t size = PNG_IMAGE_PNG_SIZE_MAX(png);
    Bytes bytes(size);
    if (!png_image_write_to_memory(&png, bytes.data(), &size, 0, image.pixels.data(), 0, nullptr)) {
        throw std::runtime_error(std::string("PNG: ") + png.message);
    }
    bytes.resize(size);
    return bytes;
}

} // namespace rt
