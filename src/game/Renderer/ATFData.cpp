/*
 * Parses the header of a texture container inside a shared byte buffer, without copying the image
 * data. The constructor checks bounds before each read and notes where the image data begins;
 * upload later hands that position and the level count to the texture, so it has to run before
 * disposeData.
 */
#include "game/Renderer/ATFData.h"

#include <array>
#include <stdexcept>

namespace game {
namespace {

constexpr std::size_t SHORT_HEADER = 10, LONG_HEADER = 16;
constexpr int LARGEST_SIDE = 15; // as a power of two; no GPU goes further

} // namespace

ATFData::ATFData(rt::SharedBytes data, std::size_t offset) : mData(std::move(data)), mOffset(offset)
{
    const auto invalid = [] { return std::invalid_argument("Invalid ATF data"); };
    if (!mData || offset > mData->size()) throw invalid();
    const auto bytes = rt::BytesView(*mData).subspan(offset);
    if (bytes.size() < SHORT_HEADER || !rt::asText(bytes).starts_with("ATF")) throw invalid();
    // In a short header byte 6 is already the format; 255 there marks the long form, so the four
    // fields start at byte 12 instead.
    const std::size_t length = bytes[6] == 255 ? LONG_HEADER : SHORT_HEADER;
    if (bytes.size() < length) throw invalid();

    using enum rt::TextureFormat;
    constexpr std::array FORMATS{bgra, bgra, compressed, compressed, compressedAlpha, compressedAlpha};
    const auto fields = bytes.subspan(length - 4);
    if (fields[0] >= FORMATS.size()) throw std::runtime_error("Invalid ATF format");
    if (fields[1] > LARGEST_SIDE || fields[2] > LARGEST_SIDE) throw invalid();
    mFormat = FORMATS[fields[0]];
    // Sides are stored as exponents: 9 gives 512, and the check above caps them at 32768.
    mWidth = 1 << fields[1];
    mHeight = 1 << fields[2];
    mNumTextures = fields[3];
    mImageOffset = offset + length;
}

void ATFData::upload(rt::Texture& texture) const { texture.uploadLevels(*mData, mImageOffset, mNumTextures); }

} // namespace game
