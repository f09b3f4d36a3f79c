/*
 * Checks that PNG and GIF data decode to the right straight RGBA pixels, and that damaged or
 * foreign data is refused. Good and damaged PNGs come from encodePng(), while GIFs are written out
 * as hex digits and turned into bytes by hex(). Each refusal must be a runtime_error that names
 * the file.
 */
#include "runtime/display/Image.h"
#include "runtime/data/Text.h"

#include <gmock/gmock.h>

using namespace rt;

namespace {

// The second pixel keeps full red at half alpha. Stored multiplied by its alpha it would hold
// about 128 instead.
const std::vector<std::uint8_t> TWO_PIXELS{200, 100, 50, 255, 255, 0, 0, 128};

Bytes hex(std::string_view digits)
{
    Bytes bytes;
    // Takes two digits for a byte, so "47" becomes 0x47. A single digit left at the end is
    // ignored.
    for (std::size_t i = 0; i + 1 < digits.size(); i += 2) {
        bytes.push_back(static_cast<std::uint8_t>(std::stoi(std::string(digits.substr(i, 2)), nullptr, 16)));
    }
    return bytes;
}

} // namespace

TEST(Image, pngKeepsStraightAlpha)
{
    Image image(2, 1);
    image.pixels = TWO_PIXELS;
    const Image again = decodeImage(encodePng(image), "two.png");
    EXPECT_EQ(again.width, 2);
    EXPECT_EQ(again.height, 1);
    EXPECT_EQ(again.pixels, TWO_PIXELS);
}

TEST(Image, gifClearColourIsClear)
{
    // 2 x 1, palette red and blue, the second entry clear; pixels 0, 1
    const Bytes gif = hex("474946383961020001008000"
                          "00ff00000000ff21f90401000001002c000000000200010000"
                          "0202440a003b");
    const Image image = decodeImage(gif, "dot.gif");
    ASSERT_EQ(image.width, 2);
    EXPECT_EQ(image.pixels[0], 255);
    EXPECT_EQ(image.pixels[3], 255);
    // Byte 7 is the alpha of the second pixel.
    EXPECT_EQ(image.pixels[7], 0);
}

TEST(Image, onlyTheFirstPictureOfAGifCounts)
{
    // Interlaced, a pixel wide: the rows' colours come as 0, 4, 2, 1, 3. A picture of 65535 x 65535 follows.
    const Bytes gif = hex("474946383961010005008200000000000101010202020303030404040505050606060707072c"
                          "00000000010005004003040824310900"
                          "2c00000000ffffffff00020244003b");
    const Image image = decodeImage(gif, "rows.gif");
    ASSERT_EQ(image.height, 5);
    // Each row's red value equals its number once the interlaced rows are back in order.
    for (std::size_t row = 0; row < 5; ++row) EXPECT_EQ(image.pixels[row * 4], row);
}

TEST(Image, badFilesAreRefusedByName)
{
    Image image(2, 1);
    image.pixels = TWO_PIXELS;
    Bytes cut = encodePng(image);
    // The closing chunk of a PNG takes 12 bytes, so cutting 20 reaches into the chunk with the
    // pixels.
    cut.resize(cut.size() - 20);
    Bytes huge = encodePng(image);
    // The signature and the chunk's length and type take 16 bytes, so this is the highest byte of
    // the width, which becomes more than two thousand million.
    huge[16] = 0x7f; // width in the header
    Bytes wideGif = hex("474946383961ffffffff800000ff00000000ff2c00000000ffffffff00020244003b");
    Bytes cutGif = hex("47494638396102000100800000ff00000000ff2c0000000002000100000202440a");
    cutGif.resize(cutGif.size() - 1);
    const Bytes wildGif = hex("47494638396102000100800000ff00000000ff2c00000000020001000002023f0a003b");
    const Bytes otherKind = toBytes("\xff\xd8\xff\xc0\1\1\1\1\1\1\1" // begins as a JPEG does
                                    R"(<svg width="9" height="9"><path d="M0 0H9V9Z"/></svg>)");
    for (const Bytes& bytes : {Bytes{}, toBytes("<html>no picture at all, but text</html>"), cut, huge, wideGif, cutGif,
                               wildGif, otherKind}) {
        try {
            decodeImage(bytes, "bad.png");
            ADD_FAILURE() << "accepted";
        } catch (const std::runtime_error& error) {
            EXPECT_THAT(error.what(), testing::HasSubstr("bad.png"));
        }
    }
}
