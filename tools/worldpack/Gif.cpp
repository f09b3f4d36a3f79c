/*
 * Turns the alpha of a picture into a GIF of two colours. makeCollisionGif makes one symbol of
 * each pixel and writes the header, compress shortens the symbols with LZW, and CodeWriter packs
 * the codes into bytes and blocks. All of them append to the same buffer, so the order of the
 * calls is the order of the parts in the file.
 */
#include "Gif.h"

#include <map>

namespace worldpack {
namespace {

constexpr int SEEN_ALPHA = 64;
constexpr int SYMBOL_BITS = 2; // the least that the format allows
// Codes below this one stand for single symbols. It empties the table, END closes the data, and
// runs get the codes from END + 1 on.
constexpr int CLEAR = 1 << SYMBOL_BITS;
constexpr int END = CLEAR + 1;
constexpr int MOST_CODES = 4096;

// Codes of growing length, packed from the lowest bit on, in blocks of at most 255 bytes.
class CodeWriter {
public:
    explicit CodeWriter(rt::Bytes& out) : mOut(out) {}
    void write(int code, int bits)
    {
        // At most 7 bits are left over from the call before, so with a code of 12 bits there are
        // 19 at most, which fit in the buffer.
        mBuffer |= static_cast<std::uint32_t>(code) << mBits;
        for (mBits += bits; mBits >= 8; mBits -= 8, mBuffer >>= 8) byte(static_cast<std::uint8_t>(mBuffer));
    }
    // Must be the last call: it pads the last byte with zero bits, writes out the block that isn't
    // full yet, and adds the empty block that ends the data.
    void end()
    {
        if (mBits > 0) byte(static_cast<std::uint8_t>(mBuffer));
        flush();
        mOut.push_back(0);
    }

private:
    void byte(std::uint8_t value)
    {
        mBlock.push_back(value);
        if (mBlock.size() == 255) flush();
    }
    void flush()
    {
        if (mBlock.empty()) return;
        mOut.push_back(static_cast<std::uint8_t>(mBlock.size()));
        mOut.insert(mOut.end(), mBlock.begin(), mBlock.end());
        mBlock.clear();
    }

    rt::Bytes& mOut;
    rt::Bytes mBlock;
    std::uint32_t mBuffer = 0;
    int mBits = 0;
};

// Symbols 0 0 0 give the codes 0 and 6: the first pair is written as 0 and stored as 6, then the
// next pair is found as 6. There must be at least one symbol, as the first one starts the run.
void compress(const std::vector<std::uint8_t>& symbols, rt::Bytes& out)
{
    out.push_back(SYMBOL_BITS);
    CodeWriter writer(out);
    std::map<std::pair<int, std::uint8_t>, int> codes; // known run and the symbol after it
    int bits = SYMBOL_BITS + 1;
    int next = END + 1;
    writer.write(CLEAR, bits);
    int run = symbols.front();
    for (std::size_t i = 1; i < symbols.size(); ++i) {
        const auto longer = codes.find({run, symbols[i]});
        if (longer != codes.end()) {
            run = longer->second;
            continue;
        }
        writer.write(run, bits);
        if (next < MOST_CODES) {
            codes[{run, symbols[i]}] = next;
            // Codes get longer only once number 1 << bits is given out: 8 is the first that
            // doesn't fit in 3 bits. A reader builds its table one code behind, so it changes
            // length at the same place.
            if (next++ == 1 << bits) ++bits;
        } else {
            // The table is full at 4096 codes. The reader must be told with a code of the old
            // length, before bits goes back to 3.
            writer.write(CLEAR, bits);
            codes.clear();
            bits = SYMBOL_BITS + 1;
            next = END + 1;
        }
        run = symbols[i];
    }
    writer.write(run, bits);
    // The reader still adds an entry after the last run, which may lengthen its codes. With next
    // at 8 and bits at 3, END has to be written with 4 bits.
    if (next == 1 << bits && next < MOST_CODES) ++bits;
    writer.write(END, bits);
    writer.end();
}

} // namespace

rt::Bytes makeCollisionGif(const rt::Image& picture)
{
    std::vector<std::uint8_t> symbols(picture.pixels.size() / 4);
    // The fourth byte of a pixel is its alpha: 63 gives 0, the first colour (white), and 64 gives
    // 1 (black).
    for (std::size_t i = 0; i < symbols.size(); ++i) symbols[i] = picture.pixels[i * 4 + 3] >= SEEN_ALPHA;

    rt::Bytes out{'G', 'I', 'F', '8', '9', 'a'};
    // Low byte first: 300 is written as 44, 1.
    const auto size = [&](int value) {
        out.push_back(static_cast<std::uint8_t>(value));
        out.push_back(static_cast<std::uint8_t>(value >> 8));
    };
    size(picture.width);
    size(picture.height);
    // Two colours, white and black; one picture that fills all.
    for (const int byte : {0x80, 0, 0, 255, 255, 255, 0, 0, 0, int{','}, 0, 0, 0, 0})
        out.push_back(static_cast<std::uint8_t>(byte));
    size(picture.width);
    size(picture.height);
    out.push_back(0);
    compress(symbols, out);
    out.push_back(';');
    return out;
}

} // namespace worldpack
