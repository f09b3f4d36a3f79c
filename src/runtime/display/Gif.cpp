/*
 * Decodes the first picture of a GIF file to RGBA pixels. One reader moves forward through the
 * bytes, so the header, colour tables, extensions and picture data must be read in the order they
 * are stored. The packed codes are expanded to colour numbers, which are then looked up in the
 * colour table and laid on the canvas row by row. Damaged or short data ends in an exception with
 * the picture's name.
 */
#include "runtime/display/Gif.h"

#include <algorithm>
#include <array>
#include <stdexcept>

namespace rt {
namespace {

// Codes stay below 4096, so CODES is both the size of the table and the mark for "no code".
constexpr unsigned LONGEST_CODE = 12, CODES = 1u << LONGEST_CODE;

// Reads what is there, and throws at the end of the file.
class GifReader {
public:
    // Keeps a view of the bytes and a reference to the name; both must outlive the reader.
    GifReader(BytesView bytes, const std::string& name) : mBytes(bytes), mName(name) {}
    [[noreturn]] void fail(const char* why) const { throw std::runtime_error(mName + ": " + why); }

    unsigned byte() { return take(1)[0]; }
    // Low byte first: 0x2c, 0x01 is 300.
    unsigned number()
    {
        const BytesView two = take(2);
        return two[0] | unsigned{two[1]} << 8;
    }
    BytesView take(std::size_t count)
    {
        // mAt never passes the end, so the subtraction can't wrap, while mAt + count might.
        if (mBytes.size() - mAt < count) fail("the GIF picture is cut off");
        mAt += count;
        return mBytes.subspan(mAt - count, count);
    }
    BytesView block() { return take(byte()); } // empty at the end of a row of blocks
    // The low three bits n stand for 2^(n+1) colours of three bytes: 7 gives 3 << 8 = 768 bytes.
    // Without the top bit there is no table.
    BytesView colours(unsigned flags) { return flags & 0x80 ? take(3u << ((flags & 7) + 1)) : BytesView{}; }

private:
    BytesView mBytes;
    const std::string& mName;
    std::size_t mAt = 0;
};

// The packed colour numbers of a picture.
class Codes {
public:
    Codes(GifReader& file) : mFile(file), mRootBits(file.byte())
    {
        // With at most 8 bits, each colour number fits in a byte and the first codes are 9 bits
        // wide.
        if (mRootBits < 1 || mRootBits > 8) mFile.fail("a damaged GIF picture");
    }

    // Each code stands for a string of pixels, and each one after the first since a clear adds an
    // entry: the last string plus the first pixel of this one. With 2 root bits, clear is 4, end
    // is 5, and entries start at 6. The codes 4, 1, 6 then give the pixel 1, and for 6, which
    // isn't stored yet, the last string and its own first pixel: 1, 1.
    std::vector<std::uint8_t> unpack(std::size_t count)
    {
        const unsigned clear = 1u << mRootBits, end = clear + 1;
        std::vector<std::uint8_t> pixels;
        unsigned bits = mRootBits + 1, known = end + 1, last = CODES; // none
        while (pixels.size() < count) {
            const unsigned code = next(bits);
            if (code == end) mFile.fail("the GIF picture is cut off");
            if (code == clear) {
                bits = mRootBits + 1;
                known = end + 1;
                last = CODES;
                continue;
            }
            const bool isNew = code == known && last != CODES; // the last one and its own beginning
            if (code >= known && !isNew) mFile.fail("a damaged GIF picture");
            const std::size_t start = pixels.size();
            append(pixels, isNew ? last : code, clear);
            if (isNew) pixels.push_back(pixels[start]);
            if (last != CODES && known < CODES) {
                mEntries[known++] = {static_cast<std::uint16_t>(last), pixels[start]};
                // Codes widen as soon as the next entry needs it: from 3 bits to 4 when known
                // reaches 8. A full table stays as it is until a clear code.
                if (known == 1u << bits && bits < LONGEST_CODE) ++bits;
            }
            last = code;
        }
        // The last string may run past the picture's end.
        pixels.resize(count);
        return pixels;
    }

private:
    struct Entry {
        std::uint16_t before;
        std::uint8_t colour;
    };

    unsigned next(unsigned bits)
    {
        // Codes are packed from the lowest bit up and may straddle bytes and blocks, so leftover
        // bits wait here for the next call.
        while (mWaitingBits < bits) {
            if (mBlock.empty() && (mBlock = mFile.block()).empty()) mFile.fail("the GIF picture is cut off");
            mWaiting |= unsigned{mBlock[0]} << mWaitingBits;
            mWaitingBits += 8;
            mBlock = mBlock.subspan(1);
        }
        const unsigned code = mWaiting & ((1u << bits) - 1);
        mWaiting >>= bits;
        mWaitingBits -= bits;
        return code;
    }

    // An entry refers only to earlier ones, so this ends.
    void append(std::vector<std::uint8_t>& pixels, unsigned code, unsigned clear) const
    {
        const auto start = static_cast<std::ptrdiff_t>(pixels.size());
        // The chain runs from the last pixel to the first, hence the reversal below. Codes under
        // clear are colours themselves and end it.
        for (; code >= clear; code = mEntries[code].before) pixels.push_back(mEntries[code].colour);
        pixels.push_back(static_cast<std::uint8_t>(code));
        std::reverse(pixels.begin() + start, pixels.end());
    }

    GifReader& mFile;
    unsigned mRootBits;
    BytesView mBlock;
    unsigned mWaiting = 0, mWaitingBits = 0;
    std::array<Entry, CODES> mEntries{};
};

// Rows of an interlaced picture come in four passes.
std::vector<unsigned> rowOrder(unsigned height, bool interlaced)
{
    std::vector<unsigned> rows;
    // Ten interlaced rows come as 0, 8, then 4, then 2, 6, then 1, 3, 5, 7, 9.
    const auto pass = [&](unsigned first, unsigned step) {
        for (unsigned row = first; row < height; row += step) rows.push_back(row);
    };
    if (!interlaced) {
        pass(0, 1);
    } else {
        pass(0, 8), pass(4, 8), pass(2, 4), pass(1, 2);
    }
    return rows;
}

} // namespace

Image decodeGif(BytesView bytes, const std::string& name)
{
    GifReader file(bytes, name);
    file.take(6); // the format's name
    const unsigned canvasWidth = file.number(), canvasHeight = file.number();
    const unsigned canvasFlags = file.byte();
    file.take(2); // background and aspect, which nobody heeds
    BytesView colours = file.colours(canvasFlags);

    // Beyond any byte, so no pixel equals it.
    constexpr unsigned NONE = 256;
    unsigned clearColour = NONE;
    for (unsigned kind = file.byte(); kind != 0x2c; kind = file.byte()) {
        if (kind != 0x21) file.fail("a GIF file without a picture");
        const bool control = file.byte() == 0xf9;
        // Blocks of no interest are read too, since the reader has to reach the next part of the
        // file. A later control block overrides an earlier one.
        for (BytesView block = file.block(); !block.empty(); block = file.block())
            if (control && block.size() >= 4) clearColour = block[0] & 1 ? block[3] : NONE;
    }
    const unsigned left = file.number(), top = file.number(), width = file.number(), height = file.number();
    const unsigned flags = file.byte();
    if (flags & 0x80) colours = file.colours(flags);
    // Both sizes are checked before memory is taken for them, and the bounds check after them
    // keeps each row written below inside the image.
    checkPictureSize(name, canvasWidth, canvasHeight);
    checkPictureSize(name, width, height);
    if (left + width > canvasWidth || top + height > canvasHeight) file.fail("a GIF picture beside its canvas");

    const std::vector<std::uint8_t> pixels = Codes(file).unpack(std::size_t{width} * height);
    Image image(static_cast<int>(canvasWidth), static_cast<int>(canvasHeight));
    const std::uint8_t* from = pixels.data();
    for (const unsigned row : rowOrder(height, flags & 0x40)) {
        std::uint8_t* to = &image.pixels[(std::size_t{top + row} * canvasWidth + left) * 4];
        for (unsigned x = 0; x < width; ++x, ++from, to += 4) {
            // Transparent pixels leave the canvas untouched. A number beyond the table sets no
            // colour, yet its pixel becomes opaque.
            if (*from == clearColour) continue;
            if (*from * 3u + 2 < colours.size()) std::copy_n(&colours[*from * 3u], 3, to);
            to[3] = 255;
        }
    }
    return image;
}

} // namespace rt
