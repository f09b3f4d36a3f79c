/*
 * Cuts a picture into 4x4 blocks and encodes rows of blocks in parallel, which works because each
 * row writes its own slice of the result. A block's pixels are gathered column after column and
 * then split: alpha is fitted here by trying tables and factors, while colour goes to
 * encodeColorBlock. Both halves are 64-bit words that store() writes highest byte first, the alpha
 * half before the colour half.
 */
#include "Etc2.h"

#include "Etc2Color.h"
#include "Parallel.h"

#include <algorithm>
#include <cstdlib>
#include <cstring>

namespace worldpack {
namespace {

// Steps around a block's base alpha, multiplied by the block's own factor.
constexpr int ALPHA_STEPS[16][8] = {
    {-3, -6, -9, -15, 2, 5, 8, 14}, {-3, -7, -10, -13, 2, 6, 9, 12}, {-2, -5, -8, -13, 1, 4, 7, 12},
    {-2, -4, -6, -13, 1, 3, 5, 12}, {-3, -6, -8, -12, 2, 5, 7, 11},  {-3, -7, -9, -11, 2, 6, 8, 10},
    {-4, -7, -8, -11, 3, 6, 7, 10}, {-3, -5, -8, -11, 2, 4, 7, 10},  {-2, -6, -8, -10, 1, 5, 7, 9},
    {-2, -5, -8, -10, 1, 4, 7, 9},  {-2, -4, -8, -10, 1, 3, 7, 9},   {-2, -5, -7, -10, 1, 4, 6, 9},
    {-3, -4, -7, -10, 2, 3, 6, 9},  {-1, -2, -3, -10, 0, 1, 2, 9},   {-4, -6, -8, -9, 3, 5, 7, 8},
    {-3, -5, -7, -9, 2, 4, 6, 8}};
constexpr std::uint64_t ALL_ZERO_STEPS = 0x924924924924; // index 4, which is 0 in table 13, for all 16 pixels

struct AlphaFit {
    int base = 0;
    int factor = 1;
    int table = 0;
    // Above any real sum, since 16 pixels off by 255 make 1040400, so the first fit tried replaces
    // it.
    int error = 1 << 30;
};

int stepped(const AlphaFit& fit, int index)
{
    return std::clamp(fit.base + fit.factor * ALPHA_STEPS[fit.table][index], 0, 255);
}

int closestStep(const AlphaFit& fit, int alpha)
{
    int best = 0;
    for (int i = 1; i < 8; ++i) {
        if (std::abs(stepped(fit, i) - alpha) < std::abs(stepped(fit, best) - alpha)) best = i;
    }
    return best;
}

std::uint64_t encodeAlphaBlock(const std::array<int, 16>& alpha)
{
    const auto [low, high] = std::minmax_element(alpha.begin(), alpha.end());
    // An even block is met exactly: the base is the alpha itself and every step is 0.
    if (*low == *high) return static_cast<std::uint64_t>(*low) << 56 | 1ULL << 52 | 13ULL << 48 | ALL_ZERO_STEPS;

    AlphaFit best;
    for (int table = 0; table < 16 && best.error > 0; ++table) {
        const int reach = ALPHA_STEPS[table][7] - ALPHA_STEPS[table][3];
        // The factor that stretches the table over the block's range, rounded. For alphas from 0
        // to 255 table 0 reaches 29, so (255 + 14) / 29 gives 9, and 8 to 10 are tried.
        const int fitting = (*high - *low + reach / 2) / reach;
        for (int factor = std::max(fitting - 1, 1); factor <= std::min(fitting + 1, 15); ++factor) {
            // Centres the scaled steps on the range. With factor 9 as above, (0 + 135 + 255 - 126)
            // / 2 = 132, whose ends -3 and 258 are clamped to 0 and 255.
            const int middle = (*low - factor * ALPHA_STEPS[table][3] + *high - factor * ALPHA_STEPS[table][7]) / 2;
            AlphaFit fit{std::clamp(middle, 0, 255), factor, table, 0};
            // Stops once the fit is no better than the best; its sum is then incomplete, but it is
            // dropped below.
            for (int i = 0; i < 16 && fit.error < best.error; ++i) {
                const int off = stepped(fit, closestStep(fit, alpha[i])) - alpha[i];
                fit.error += off * off;
            }
            if (fit.error < best.error) best = fit;
        }
    }
    std::uint64_t word = static_cast<std::uint64_t>(best.base) << 56 | static_cast<std::uint64_t>(best.factor) << 52 |
                         static_cast<std::uint64_t>(best.table) << 48;
    // Pixel 0 takes bits 47 to 45, pixel 15 bits 2 to 0.
    for (int i = 0; i < 16; ++i) word |= static_cast<std::uint64_t>(closestStep(best, alpha[i])) << (45 - 3 * i);
    return word;
}

void store(std::uint64_t word, std::uint8_t* out)
{
    for (int i = 0; i < 8; ++i) out[i] = static_cast<std::uint8_t>(word >> (56 - 8 * i));
}

} // namespace

rt::Bytes encodeEtc2(const rt::Image& image, bool withAlpha)
{
    const int columns = (image.width + 3) / 4;
    const int rows = (image.height + 3) / 4;
    const std::size_t blockSize = withAlpha ? 16 : 8;
    rt::Bytes result(blockSize * columns * rows);

    parallelFor(rows, [&](int row) {
        std::uint8_t* out = result.data() + blockSize * columns * row;
        std::array<std::uint32_t, 16> before{};
        for (int column = 0; column < columns; ++column, out += blockSize) {
            std::array<std::uint32_t, 16> pixels;
            for (int i = 0; i < 16; ++i) {
                // With a width of 6 the second block reads x = 4, 5, 5, 5.
                const int x = std::min(column * 4 + i / 4, image.width - 1);
                const int y = std::min(row * 4 + i % 4, image.height - 1);
                std::memcpy(&pixels[i], &image.pixels[4 * (static_cast<std::size_t>(y) * image.width + x)], 4);
            }
            // Drawn art has large even parts.
            if (column > 0 && pixels == before) {
                std::memcpy(out, out - blockSize, blockSize);
                continue;
            }
            before = pixels;
            BlockPixels colors;
            std::array<int, 16> alpha;
            for (int i = 0; i < 16; ++i) {
                const auto* pixel = reinterpret_cast<const std::uint8_t*>(&pixels[i]);
                for (int k = 0; k < 3; ++k) colors.channel[k][i] = pixel[k];
                alpha[i] = pixel[3];
            }
            if (withAlpha) store(encodeAlphaBlock(alpha), out);
            store(encodeColorBlock(colors), out + (withAlpha ? 8 : 0));
        }
    });
    return result;
}

} // namespace worldpack
