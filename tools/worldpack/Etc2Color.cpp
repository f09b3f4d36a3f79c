#include "Etc2Color.h"

#include <algorithm>
#include <cmath>
#include <limits>

namespace worldpack {
namespace {

// Four pixels at a time; every compiler we use maps this to one register.
using Four = float __attribute__((vector_size(16)));
using Color = std::array<int, 3>;

constexpr float WORST_ERROR = std::numeric_limits<float>::max();
constexpr float GOOD_ENOUGH = 16 * 3 * 1.5F; // squared error of a block that nobody can tell from the original
constexpr int MODIFIERS[8][2] = {{2, 8}, {5, 17}, {9, 29}, {13, 42}, {18, 60}, {24, 80}, {33, 106}, {47, 183}};
constexpr int DISTANCES[8] = {3, 6, 11, 16, 23, 32, 41, 64};

struct Encoded {
    std::uint64_t bits = 0;
    float error = WORST_ERROR;

    void consider(const Encoded& other)
    {
        if (other.error < error) *this = other;
    }
};

// Four colours that a pixel may take: their reds, greens and blues.
using Palette = std::array<Four, 3>;

Four smaller(const Four& a, const Four& b) { return a < b ? a : b; }
float sum(const Four& v) { return v[0] + v[1] + v[2] + v[3]; }
Four clamped(const Four& values)
{
    const Four lowest{};
    const Four highest = lowest + 255;
    return smaller(values > lowest ? values : lowest, highest);
}

// A value of 0..255 in `bits` bits, and what a decoder makes of it.
int reduce(float value, int bits)
{
    const int top = (1 << bits) - 1;
    return std::clamp(static_cast<int>(value * static_cast<float>(top) / 255 + 0.5F), 0, top);
}
int expand(int value, int bits) { return bits < 8 ? (value << (8 - bits)) | (value >> (2 * bits - 8)) : value; }

Four squaredDistance(const Four& red, const Four& green, const Four& blue, const Palette& palette, int color)
{
    const Four r = red - palette[0][color];
    const Four g = green - palette[1][color];
    const Four b = blue - palette[2][color];
    return r * r + g * g + b * b;
}

// Some of a block's pixels, packed together, with their places in the block.
template <int Count>
struct Pixels {
    alignas(16) float channel[3][Count];
    int place[Count];

    // The squared error when each pixel takes the closest of the four colours.
    float error(const Palette& palette, float limit = WORST_ERROR) const
    {
        float total = 0;
        for (int i = 0; i < Count && total < limit; i += 4) {
            const Four r = *reinterpret_cast<const Four*>(&channel[0][i]);
            const Four g = *reinterpret_cast<const Four*>(&channel[1][i]);
            const Four b = *reinterpret_cast<const Four*>(&channel[2][i]);
            Four best = squaredDistance(r, g, b, palette, 0);
            for (int c = 1; c < 4; ++c) best = smaller(best, squaredDistance(r, g, b, palette, c));
            total += sum(best);
        }
        return total;
    }

    // The table whose larger step is nearest to the pixel farthest from the base colour.
    int likelyTable(const Color& base) const
    {
        float farthest = 0;
        for (int i = 0; i < Count; ++i) {
            float shift = 0;
            for (int k = 0; k < 3; ++k) shift += channel[k][i] - static_cast<float>(base[k]);
            farthest = std::max(farthest, std::abs(shift) / 3);
        }
        int table = 0;
        while (table < 7 && static_cast<float>(MODIFIERS[table][1]) < farthest) ++table;
        return table;
    }

    int closest(int pixel, const Palette& palette) const
    {
        int best = 0;
        float bestError = WORST_ERROR;
        for (int c = 0; c < 4; ++c) {
            float error = 0;
            for (int k = 0; k < 3; ++k) {
                const float d = channel[k][pixel] - palette[k][c];
                error += d * d;
            }
            if (error < bestError) {
                bestError = error;
                best = c;
            }
        }
        return best;
    }

    // The 32 index bits: for each pixel the high bit in the upper half, the low bit in the lower.
    std::uint64_t indices(const Palette& palette) const
    {
        std::uint64_t bits = 0;
        for (int i = 0; i < Count; ++i) {
            const std::uint64_t index = closest(i, palette);
            bits |= (index & 1) << place[i] | (index >> 1) << (place[i] + 16);
        }
        return bits;
    }

    std::array<float, 3> average() const
    {
        std::array<float, 3> result{};
        for (int k = 0; k < 3; ++k) {
            for (int i = 0; i < Count; ++i) result[k] += channel[k][i];
            result[k] /= Count;
        }
        return result;
    }
};

// The halves of a block: left and right, or top and bottom when flipped.
Pixels<8> half(const BlockPixels& block, bool flipped, bool second)
{
    Pixels<8> result;
    int count = 0;
    for (int x = 0; x < 4; ++x) {
        for (int y = 0; y < 4; ++y) {
            if (((flipped ? y : x) >= 2) != second) continue;
            const int place = x * 4 + y;
            for (int k = 0; k < 3; ++k) result.channel[k][count] = block.channel[k][place];
            result.place[count++] = place;
        }
    }
    return result;
}

Pixels<16> whole(const BlockPixels& block)
{
    Pixels<16> result;
    for (int i = 0; i < 16; ++i) {
        for (int k = 0; k < 3; ++k) result.channel[k][i] = block.channel[k][i];
        result.place[i] = i;
    }
    return result;
}

// One half in the older modes: a base colour, lightened and darkened by a table's two steps.
struct HalfFit {
    Color reduced{}; // the base colour as stored
    int table = 0;
    float error = WORST_ERROR;
};

Palette shades(const Color& base, int table)
{
    const auto small = static_cast<float>(MODIFIERS[table][0]);
    const auto large = static_cast<float>(MODIFIERS[table][1]);
    const Four steps{small, large, -small, -large};
    Palette palette;
    for (int k = 0; k < 3; ++k) palette[k] = clamped(steps + static_cast<float>(base[k]));
    return palette;
}

Color expanded(const Color& reduced, int bits)
{
    return {expand(reduced[0], bits), expand(reduced[1], bits), expand(reduced[2], bits)};
}

HalfFit fitShades(const Pixels<8>& pixels, const Color& reduced, int bits)
{
    HalfFit fit{reduced, 0, WORST_ERROR};
    const Color base = expanded(reduced, bits);
    const int likely = pixels.likelyTable(base);
    for (int table = std::max(likely - 2, 0); table <= std::min(likely + 1, 7); ++table) {
        const float error = pixels.error(shades(base, table), fit.error);
        if (error < fit.error) {
            fit.error = error;
            fit.table = table;
        }
    }
    return fit;
}

// The base colour that suits the shades its pixels have taken.
Color betterBase(const Pixels<8>& pixels, const HalfFit& fit, int bits)
{
    const auto palette = shades(expanded(fit.reduced, bits), fit.table);
    const auto [small, large] = MODIFIERS[fit.table];
    const int steps[4] = {small, large, -small, -large};
    std::array<float, 3> wanted = pixels.average();
    float shift = 0;
    for (int i = 0; i < 8; ++i) shift += static_cast<float>(steps[pixels.closest(i, palette)]) / 8;
    return {reduce(wanted[0] - shift, bits), reduce(wanted[1] - shift, bits), reduce(wanted[2] - shift, bits)};
}

HalfFit fitHalf(const Pixels<8>& pixels, int bits)
{
    const auto average = pixels.average();
    HalfFit best =
        fitShades(pixels, {reduce(average[0], bits), reduce(average[1], bits), reduce(average[2], bits)}, bits);
    for (int round = 0; round < 2 && best.error > GOOD_ENOUGH / 2; ++round) {
        const Color base = betterBase(pixels, best, bits);
        if (base == best.reduced) break;
        const HalfFit next = fitShades(pixels, base, bits);
        if (next.error >= best.error) break;
        best = next;
    }
    return best;
}

std::uint64_t tablesAndIndices(const Pixels<8> halves[2], const HalfFit fits[2], int bits, bool flipped)
{
    std::uint64_t word = static_cast<std::uint64_t>(fits[0].table) << 37 |
                         static_cast<std::uint64_t>(fits[1].table) << 34 | static_cast<std::uint64_t>(flipped) << 32;
    for (int i = 0; i < 2; ++i) word |= halves[i].indices(shades(expanded(fits[i].reduced, bits), fits[i].table));
    return word;
}

// Two halves with a base colour each: either both in four bits a channel, or the first in five
// and the second close to it.
Encoded encodeHalves(const BlockPixels& block, bool flipped)
{
    const Pixels<8> halves[2] = {half(block, flipped, false), half(block, flipped, true)};
    Encoded best;

    const HalfFit close[2] = {fitHalf(halves[0], 5), fitHalf(halves[1], 5)};
    const bool isClose = [&] {
        for (int k = 0; k < 3; ++k) {
            const int difference = close[1].reduced[k] - close[0].reduced[k];
            if (difference < -4 || difference > 3) return false;
        }
        return true;
    }();
    if (isClose) {
        std::uint64_t word = tablesAndIndices(halves, close, 5, flipped) | std::uint64_t{1} << 33;
        for (int k = 0; k < 3; ++k) {
            const std::uint64_t difference = (close[1].reduced[k] - close[0].reduced[k]) & 7;
            word |= (static_cast<std::uint64_t>(close[0].reduced[k]) << 3 | difference) << (56 - 8 * k);
        }
        return {word, close[0].error + close[1].error};
    }

    const HalfFit apart[2] = {fitHalf(halves[0], 4), fitHalf(halves[1], 4)};
    std::uint64_t word = tablesAndIndices(halves, apart, 4, flipped);
    for (int k = 0; k < 3; ++k) {
        word |= (static_cast<std::uint64_t>(apart[0].reduced[k]) << 4 | static_cast<std::uint64_t>(apart[1].reduced[k]))
                << (56 - 8 * k);
    }
    return {word, apart[0].error + apart[1].error};
}

// The newer modes are told apart by sums that overflow in one channel's byte (a 5-bit value and
// a signed 3-bit difference). Gives the byte its free bits: `low` holds the bits already used,
// two at 4..3 and two at 1..0.
std::uint64_t overflowing(std::uint64_t low)
{
    const std::uint64_t total = (low >> 3 & 3) + (low & 3);
    return low | (total >= 4 ? 0xE0 : 0x04);
}
// The free top bit of a byte whose sum must not overflow.
std::uint64_t notOverflowing(std::uint64_t low)
{
    const int value = static_cast<int>(low >> 3 & 15);
    const int difference = static_cast<int>((low & 7) ^ 4) - 4;
    return low | (value + difference < 0 ? 0x80 : 0);
}

// A gradient: the colours at the origin, four pixels to the right and four down.
Encoded encodePlane(const BlockPixels& block)
{
    constexpr int BITS[3] = {6, 7, 6};
    int corner[3][3]; // channel, then origin, right, down
    for (int k = 0; k < 3; ++k) {
        // Least squares over the 4x4 grid.
        float total = 0;
        float slopeX = 0;
        float slopeY = 0;
        for (int x = 0; x < 4; ++x) {
            for (int y = 0; y < 4; ++y) {
                const float value = block.channel[k][x * 4 + y];
                total += value;
                slopeX += value * (static_cast<float>(x) - 1.5F);
                slopeY += value * (static_cast<float>(y) - 1.5F);
            }
        }
        slopeX /= 20;
        slopeY /= 20;
        const float origin = total / 16 - 1.5F * (slopeX + slopeY);
        corner[k][0] = reduce(origin, BITS[k]);
        corner[k][1] = reduce(origin + 4 * slopeX, BITS[k]);
        corner[k][2] = reduce(origin + 4 * slopeY, BITS[k]);
    }

    float error = 0;
    for (int k = 0; k < 3; ++k) {
        const int origin = expand(corner[k][0], BITS[k]);
        const int right = expand(corner[k][1], BITS[k]);
        const int down = expand(corner[k][2], BITS[k]);
        for (int x = 0; x < 4; ++x) {
            for (int y = 0; y < 4; ++y) {
                const int value =
                    std::clamp((x * (right - origin) + y * (down - origin) + 4 * origin + 2) >> 2, 0, 255);
                const float d = block.channel[k][x * 4 + y] - static_cast<float>(value);
                error += d * d;
            }
        }
    }

    const auto at = [&](int k, int which) { return static_cast<std::uint64_t>(corner[k][which]); };
    const std::uint64_t red = at(0, 0) << 1 | at(1, 0) >> 6;
    const std::uint64_t green = (at(1, 0) & 63) << 1 | at(2, 0) >> 5;
    const std::uint64_t blue = (at(2, 0) >> 3 & 3) << 3 | (at(2, 0) >> 1 & 3);
    std::uint64_t word = notOverflowing(red) << 56 | notOverflowing(green) << 48 | overflowing(blue) << 40;
    word |= (at(2, 0) & 1) << 39 | (at(0, 1) >> 1) << 34 | std::uint64_t{1} << 33 | (at(0, 1) & 1) << 32;
    word |= at(1, 1) << 25 | at(2, 1) << 19 | at(0, 2) << 13 | at(1, 2) << 6 | at(2, 2);
    return {word, error};
}

// Splits the pixels into two groups of like colour; the groups' averages.
std::array<std::array<float, 3>, 2> twoGroups(const Pixels<16>& pixels)
{
    const auto centre = pixels.average();
    const auto distance = [&](int i, const std::array<float, 3>& from) {
        float total = 0;
        for (int k = 0; k < 3; ++k) total += (pixels.channel[k][i] - from[k]) * (pixels.channel[k][i] - from[k]);
        return total;
    };
    const auto color = [&](int i) {
        return std::array{pixels.channel[0][i], pixels.channel[1][i], pixels.channel[2][i]};
    };
    const auto farthest = [&](const std::array<float, 3>& from) {
        int best = 0;
        for (int i = 1; i < 16; ++i) {
            if (distance(i, from) > distance(best, from)) best = i;
        }
        return color(best);
    };

    std::array<std::array<float, 3>, 2> groups;
    groups[0] = farthest(centre);
    groups[1] = farthest(groups[0]);
    for (int round = 0; round < 3; ++round) {
        std::array<float, 3> total[2]{};
        int count[2]{};
        for (int i = 0; i < 16; ++i) {
            const int group = distance(i, groups[1]) < distance(i, groups[0]);
            for (int k = 0; k < 3; ++k) total[group][k] += pixels.channel[k][i];
            ++count[group];
        }
        for (int g = 0; g < 2; ++g) {
            if (count[g] == 0) continue;
            for (int k = 0; k < 3; ++k) groups[g][k] = total[g][k] / static_cast<float>(count[g]);
        }
    }
    return groups;
}

// Four colours, some of them lightened or darkened by a distance that the block chooses.
struct Spread {
    std::array<Color, 4> colors;
    Four steps;

    Palette at(int distance) const
    {
        Palette palette;
        for (int k = 0; k < 3; ++k) {
            for (int c = 0; c < 4; ++c) palette[k][c] = static_cast<float>(colors[c][k]);
            palette[k] = clamped(palette[k] + steps * static_cast<float>(DISTANCES[distance]));
        }
        return palette;
    }

    // -1 when no distance comes closer than `error`, which otherwise falls.
    int closest(const Pixels<16>& pixels, float& error) const
    {
        int best = -1;
        for (int distance = 0; distance < 8; ++distance) {
            const float found = pixels.error(at(distance), error);
            if (found >= error) continue;
            error = found;
            best = distance;
        }
        return best;
    }
};

std::uint64_t packed(const Color& reduced) { return reduced[0] << 8 | reduced[1] << 4 | reduced[2]; }

// One colour by itself, and three shades of another.
Encoded encodeLoneAndShades(const Pixels<16>& pixels, const Color& lone, const Color& shaded, float error)
{
    const Color a = expanded(lone, 4);
    const Color b = expanded(shaded, 4);
    const Spread spread{{a, b, b, b}, {0, 1, 0, -1}};
    const int distance = spread.closest(pixels, error);
    if (distance < 0) return {};
    const auto at = [](int value) { return static_cast<std::uint64_t>(value); };
    const std::uint64_t red = at(lone[0] >> 2) << 3 | at(lone[0] & 3);
    const std::uint64_t word = overflowing(red) << 56 | at(lone[1]) << 52 | at(lone[2]) << 48 | packed(shaded) << 36 |
                               at(distance >> 1) << 34 | at(1) << 33 | at(distance & 1) << 32;
    return {word | pixels.indices(spread.at(distance)), error};
}

// Two shades each of two colours.
Encoded encodeTwoPairs(const Pixels<16>& pixels, Color first, Color second, float error)
{
    const auto spread = [&] {
        const Color a = expanded(first, 4);
        const Color b = expanded(second, 4);
        return Spread{{a, a, b, b}, {1, -1, 1, -1}};
    };
    const int distance = spread().closest(pixels, error);
    if (distance < 0) return {};
    // The order of the two colours carries the distance's lowest bit.
    if ((packed(first) >= packed(second)) != ((distance & 1) == 1)) {
        if (first == second) return {};
        std::swap(first, second);
    }
    const auto at = [](int value) { return static_cast<std::uint64_t>(value); };
    const std::uint64_t red = at(first[0]) << 3 | at(first[1] >> 1);
    const std::uint64_t green = at(first[1] & 1) << 4 | at(first[2] >> 3) << 3 | at(first[2] >> 1 & 3);
    const std::uint64_t word = notOverflowing(red) << 56 | overflowing(green) << 48 | at(first[2] & 1) << 47 |
                               packed(second) << 35 | at(distance >> 2) << 34 | at(1) << 33 |
                               at(distance >> 1 & 1) << 32;
    return {word | pixels.indices(spread().at(distance)), error};
}

} // namespace

std::uint64_t encodeColorBlock(const BlockPixels& block)
{
    Encoded best = encodePlane(block);
    if (best.error <= GOOD_ENOUGH) return best.bits;
    best.consider(encodeHalves(block, false));
    if (best.error <= GOOD_ENOUGH) return best.bits;
    best.consider(encodeHalves(block, true));
    if (best.error <= GOOD_ENOUGH) return best.bits;

    const Pixels<16> pixels = whole(block);
    const auto groups = twoGroups(pixels);
    const auto reduced = [&](int g) {
        return Color{reduce(groups[g][0], 4), reduce(groups[g][1], 4), reduce(groups[g][2], 4)};
    };
    best.consider(encodeLoneAndShades(pixels, reduced(0), reduced(1), best.error));
    best.consider(encodeLoneAndShades(pixels, reduced(1), reduced(0), best.error));
    best.consider(encodeTwoPairs(pixels, reduced(0), reduced(1), best.error));
    return best.bits;
}

} // namespace worldpack
