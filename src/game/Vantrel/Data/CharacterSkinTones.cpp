/*
 * Turns the four values of a skin tone into one colour matrix and can apply that matrix to a
 * single colour. Each of the three rows yields one channel, from factors for red, green and blue
 * and a fourth number that is added. One matrix is built for each value, and chain multiplies them
 * into one.
 */
#include "game/Vantrel/Data/CharacterSkinTones.h"

#include "game/Vantrel/Data/SkinToneParams.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace game {
namespace {

using rt::ColorMatrix;

// How much steeper each contrast from 0 to 100 makes the colours.
constexpr std::array<double, 101> STEEPNESS = {
    0,    0.01, 0.02, 0.04, 0.05, 0.06, 0.07, 0.08, 0.1,  0.11, 0.12, 0.14, 0.15, 0.16, 0.17, 0.18, 0.2,
    0.21, 0.22, 0.24, 0.25, 0.27, 0.28, 0.3,  0.32, 0.34, 0.36, 0.38, 0.4,  0.42, 0.44, 0.46, 0.48, 0.5,
    0.53, 0.56, 0.59, 0.62, 0.65, 0.68, 0.71, 0.74, 0.77, 0.8,  0.83, 0.86, 0.89, 0.92, 0.95, 0.98, 1,
    1.06, 1.12, 1.18, 1.24, 1.3,  1.36, 1.42, 1.48, 1.54, 1.6,  1.66, 1.72, 1.78, 1.84, 1.9,  1.96, 2,
    2.12, 2.25, 2.37, 2.5,  2.62, 2.75, 2.87, 3,    3.2,  3.4,  3.6,  3.8,  4,    4.3,  4.7,  4.9,  5,
    5.5,  6,    6.5,  6.8,  7,    7.3,  7.5,  7.8,  8,    8.4,  8.7,  9,    9.4,  9.6,  9.8,  10};

// A colour goes through `first`, then `second`.
ColorMatrix chain(const ColorMatrix& second, const ColorMatrix& first)
{
    ColorMatrix result;
    for (std::size_t row = 0; row < 3; ++row)
        for (std::size_t column = 0; column < 4; ++column) {
            // The fourth column acts as if a row 0, 0, 0, 1 stood below. An offset of 10 in
            // `first`, with a factor of 2 and an offset of 5 in `second`, gives 25.
            double sum = column == 3 ? second.rows[row][3] : 0;
            for (std::size_t i = 0; i < 3; ++i) sum += second.rows[row][i] * first.rows[i][column];
            result.rows[row][column] = sum;
        }
    return result;
}

ColorMatrix brightness(int value)
{
    // Only the offsets are set; the factors stay as a new ColorMatrix has them.
    ColorMatrix matrix;
    for (auto& row : matrix.rows) row[3] = std::clamp(value, -100, 100);
    return matrix;
}

ColorMatrix contrast(int value)
{
    constexpr double CENTRE = 63.5; // stays as it is
    const int limited = std::clamp(value, -100, 100);
    // -100 gives 0, which turns every channel into 63.5, and 0 changes nothing. 50 gives 1 + 1 = 2
    // with an offset of -63.5, so 100 becomes 136.5.
    const double factor = 1 + (limited < 0 ? limited / 100.0 : STEEPNESS[static_cast<std::size_t>(limited)]);
    ColorMatrix matrix;
    for (std::size_t i = 0; i < 3; ++i) {
        matrix.rows[i][i] = factor;
        matrix.rows[i][3] = CENTRE * (1 - factor);
    }
    return matrix;
}

ColorMatrix saturation(int value)
{
    constexpr double LIGHTNESS[] = {0.3086, 0.6094, 0.082};
    const int limited = std::clamp(value, -100, 100);
    // Raising works three times as strongly as lowering: 50 gives 2.5 and -50 gives 0.5. At -100
    // only the weighted lightness is left.
    const double factor = 1 + (limited > 0 ? 3 : 1) * limited / 100.0;
    ColorMatrix matrix;
    for (std::size_t row = 0; row < 3; ++row)
        for (std::size_t column = 0; column < 3; ++column)
            matrix.rows[row][column] = LIGHTNESS[column] * (1 - factor) + (row == column ? factor : 0);
    return matrix;
}

ColorMatrix hue(int degrees)
{
    const double angle = std::clamp(degrees, -180, 180) * std::numbers::pi / 180;
    const double c = std::cos(angle), s = std::sin(angle);
    // At 0 degrees this is the identity. Each row adds up to 1 at any angle, so greys keep their
    // value.
    return {{{{0.213 + 0.787 * c - 0.213 * s, 0.715 - 0.715 * c - 0.715 * s, 0.072 - 0.072 * c + 0.928 * s, 0},
              {0.213 - 0.213 * c + 0.143 * s, 0.715 + 0.285 * c + 0.140 * s, 0.072 - 0.072 * c - 0.283 * s, 0},
              {0.213 - 0.213 * c - 0.787 * s, 0.715 - 0.715 * c + 0.715 * s, 0.072 + 0.928 * c + 0.072 * s, 0}}}};
}

} // namespace

ColorMatrix CharacterSkinTones::getFilterFromSkinToneData(const SkinToneParams& tone)
{
    // Hue acts first, then saturation, contrast and brightness. In another order the results
    // differ: brightness added before contrast would be multiplied by its factor.
    return chain(chain(chain(brightness(tone.brightness()), contrast(tone.contrast())), saturation(tone.saturation())),
                 hue(tone.hue()));
}

std::uint32_t CharacterSkinTones::getColorAfterSkinToneEffect(std::uint32_t baseColor, const SkinToneParams& tone)
{
    const ColorMatrix filter = getFilterFromSkinToneData(tone);
    const double red = baseColor >> 16 & 255, green = baseColor >> 8 & 255, blue = baseColor & 255;
    std::uint32_t color = 0;
    for (const auto& row : filter.rows) {
        const double channel = row[0] * red + row[1] * green + row[2] * blue + row[3];
        // Clamping keeps each channel within its 8 bits, so it can't spill into its neighbour.
        // Anything above the lower 24 bits of the base colour is lost.
        color = color << 8 | static_cast<std::uint32_t>(std::lround(std::clamp(channel, 0.0, 255.0)));
    }
    return color;
}

} // namespace game
