/*
 * Turns one mip level of ETC2 blocks into an RGBA image. decode takes the data as big-endian
 * 64-bit words, hands each to decodeAlpha or decodeColors, and copies the sixteen results to their
 * places. Both number the pixels down the columns: pixel i lies in column i / 4 and row i % 4.
 * Sums are made in ints and clamped to 0..255 before they are stored.
 */
#pragma once

#include "runtime/data/Bytes.h"
#include "runtime/display/Image.h"

#include <algorithm>

// Decodes ETC2 the way a GPU does, straight from the format's bit table, so that the encoder
// is not tested against itself.
namespace etc2 {

// Both ends count, and bit 0 is the lowest: bits(0xA5, 7, 4) is 10. The range must be shorter than
// the whole word, or the mask would be shifted by 64.
inline int bits(std::uint64_t word, int high, int low)
{
    return static_cast<int>(word >> low & ((1ULL << (high - low + 1)) - 1));
}
inline int clampByte(int v) { return std::clamp(v, 0, 255); }
inline int extend4(int v) { return v * 17; }
// Repeats the top bits at the bottom, so that the ends of the range stay the ends: 31 gives 248 |
// 7 = 255.
inline int extend5(int v) { return v << 3 | v >> 2; }
inline int extend6(int v) { return v << 2 | v >> 4; }
inline int extend7(int v) { return v << 1 | v >> 6; }
inline int signed3(int v) { return v >= 4 ? v - 8 : v; }

inline void decodeColors(std::uint64_t w, int out[16][3])
{
    static const int modifiers[8][4] = {{2, 8, -2, -8},       {5, 17, -5, -17},    {9, 29, -9, -29},
                                        {13, 42, -13, -42},   {18, 60, -18, -60},  {24, 80, -24, -80},
                                        {33, 106, -33, -106}, {47, 183, -47, -183}};
    static const int distances[8] = {3, 6, 11, 16, 23, 32, 41, 64};
    // The high bits of the indices are in bits 16 to 31, the low ones in bits 0 to 15.
    const auto index = [&](int i) { return bits(w, 16 + i, 16 + i) * 2 + bits(w, i, i); };
    const auto paint = [&](const int palette[4][3]) {
        for (int i = 0; i < 16; ++i) std::copy_n(palette[index(i)], 3, out[i]);
    };

    int base[2][3];
    // The first channel whose sum leaves 0..31, or -1. It selects one of three other modes, which
    // return before base is read, so the loop may stop with base half filled. For example, 30 and
    // a delta of 3 give 33.
    int overflow = -1;
    if (bits(w, 33, 33) == 0) {
        for (int k = 0; k < 3; ++k) {
            base[0][k] = extend4(bits(w, 63 - 8 * k, 60 - 8 * k));
            base[1][k] = extend4(bits(w, 59 - 8 * k, 56 - 8 * k));
        }
    } else {
        for (int k = 0; k < 3 && overflow < 0; ++k) {
            const int first = bits(w, 63 - 8 * k, 59 - 8 * k);
            const int second = first + signed3(bits(w, 58 - 8 * k, 56 - 8 * k));
            if (second < 0 || second > 31) overflow = k;
            base[0][k] = extend5(first);
            base[1][k] = extend5(second & 31);
        }
    }

    if (overflow == 0) {
        // Red leaves out bit 58, which only helps to push the red sum out of range. The distance
        // below leaves out bit 33 because that is the mode flag.
        const int one[3] = {extend4(bits(w, 60, 59) * 4 + bits(w, 57, 56)), extend4(bits(w, 55, 52)),
                            extend4(bits(w, 51, 48))};
        const int two[3] = {extend4(bits(w, 47, 44)), extend4(bits(w, 43, 40)), extend4(bits(w, 39, 36))};
        const int d = distances[bits(w, 35, 34) * 2 + bits(w, 32, 32)];
        int palette[4][3];
        for (int k = 0; k < 3; ++k) {
            palette[0][k] = one[k];
            palette[1][k] = clampByte(two[k] + d);
            palette[2][k] = two[k];
            palette[3][k] = clampByte(two[k] - d);
        }
        return paint(palette);
    }
    if (overflow == 1) {
        const int one[3] = {bits(w, 62, 59), bits(w, 58, 56) * 2 + bits(w, 52, 52),
                            bits(w, 51, 51) * 8 + bits(w, 49, 47)};
        const int two[3] = {bits(w, 46, 43), bits(w, 42, 39), bits(w, 38, 35)};
        const bool ordered = one[0] * 256 + one[1] * 16 + one[2] >= two[0] * 256 + two[1] * 16 + two[2];
        // The lowest bit of this index is not stored but follows from the order of the colours,
        // compared as 12-bit numbers before they are widened: 1, 2, 3 counts as 291. Equal colours
        // give 1.
        const int d = distances[bits(w, 34, 34) * 4 + bits(w, 32, 32) * 2 + ordered];
        int palette[4][3];
        for (int k = 0; k < 3; ++k) {
            palette[0][k] = clampByte(extend4(one[k]) + d);
            palette[1][k] = clampByte(extend4(one[k]) - d);
            palette[2][k] = clampByte(extend4(two[k]) + d);
            palette[3][k] = clampByte(extend4(two[k]) - d);
        }
        return paint(palette);
    }
    if (overflow == 2) {
        const int origin[3] = {extend6(bits(w, 62, 57)), extend7(bits(w, 56, 56) * 64 + bits(w, 54, 49)),
                               extend6(bits(w, 48, 48) * 32 + bits(w, 44, 43) * 8 + bits(w, 41, 39))};
        const int right[3] = {extend6(bits(w, 38, 34) * 2 + bits(w, 32, 32)), extend7(bits(w, 31, 25)),
                              extend6(bits(w, 24, 19))};
        const int down[3] = {extend6(bits(w, 18, 13)), extend7(bits(w, 12, 6)), extend6(bits(w, 5, 0))};
        for (int i = 0; i < 16; ++i) {
            for (int k = 0; k < 3; ++k) {
                // The colours right and down belong four pixels away from origin, so the weights
                // are quarters and the 2 rounds. From 0 to 255, column 3 gets (765 + 2) >> 2 =
                // 191.
                out[i][k] = clampByte(
                    (i / 4 * (right[k] - origin[k]) + i % 4 * (down[k] - origin[k]) + 4 * origin[k] + 2) >> 2);
            }
        }
        return;
    }
    const bool flipped = bits(w, 32, 32) != 0;
    const int tables[2] = {bits(w, 39, 37), bits(w, 36, 34)};
    for (int i = 0; i < 16; ++i) {
        const int half = (flipped ? i % 4 : i / 4) >= 2;
        for (int k = 0; k < 3; ++k) out[i][k] = clampByte(base[half][k] + modifiers[tables[half]][index(i)]);
    }
}

inline void decodeAlpha(std::uint64_t w, int out[16])
{
    static const int steps[16][8] = {
        {-3, -6, -9, -15, 2, 5, 8, 14}, {-3, -7, -10, -13, 2, 6, 9, 12}, {-2, -5, -8, -13, 1, 4, 7, 12},
        {-2, -4, -6, -13, 1, 3, 5, 12}, {-3, -6, -8, -12, 2, 5, 7, 11},  {-3, -7, -9, -11, 2, 6, 8, 10},
        {-4, -7, -8, -11, 3, 6, 7, 10}, {-3, -5, -8, -11, 2, 4, 7, 10},  {-2, -6, -8, -10, 1, 5, 7, 9},
        {-2, -5, -8, -10, 1, 4, 7, 9},  {-2, -4, -8, -10, 1, 3, 7, 9},   {-2, -5, -7, -10, 1, 4, 6, 9},
        {-3, -4, -7, -10, 2, 3, 6, 9},  {-1, -2, -3, -10, 0, 1, 2, 9},   {-4, -6, -8, -9, 3, 5, 7, 8},
        {-3, -5, -7, -9, 2, 4, 6, 8}};
    for (int i = 0; i < 16; ++i) {
        // Base 100, multiplier 2, table 13 and index 3 give 100 + 2 * -10 = 80. Pixel 0 has the
        // highest index bits, 47 to 45.
        out[i] = clampByte(bits(w, 63, 56) + bits(w, 55, 52) * steps[bits(w, 51, 48)][bits(w, 47 - 3 * i, 45 - 3 * i)]);
    }
}

// One mip level; `data` begins at its first block.
inline rt::Image decode(rt::BytesView data, int width, int height, bool withAlpha)
{
    // The data must hold 8 bytes for each block, or 16 with alpha, and sides are rounded up to
    // whole blocks: 5 by 5 pixels take four.
    rt::Image image(width, height);
    std::size_t at = 0;
    const auto next = [&] {
        std::uint64_t word = 0;
        for (int i = 0; i < 8; ++i) word = word << 8 | data[at++];
        return word;
    };
    for (int top = 0; top < height; top += 4) {
        for (int left = 0; left < width; left += 4) {
            int alpha[16];
            std::fill(alpha, alpha + 16, 255);
            // The alpha word lies before the colour word, and next() moves on with each call, so
            // the order of these calls matters.
            if (withAlpha) decodeAlpha(next(), alpha);
            int colors[16][3];
            decodeColors(next(), colors);
            for (int i = 0; i < 16; ++i) {
                const int x = left + i / 4;
                const int y = top + i % 4;
                // A block at the edge is read whole, but its pixels beyond the picture are
                // dropped.
                if (x >= width || y >= height) continue;
                std::uint8_t* p = &image.pixels[4 * (static_cast<std::size_t>(y) * width + x)];
                for (int k = 0; k < 3; ++k) p[k] = static_cast<std::uint8_t>(colors[i][k]);
                p[3] = static_cast<std::uint8_t>(alpha[i]);
            }
        }
    }
    return image;
}

} // namespace etc2
