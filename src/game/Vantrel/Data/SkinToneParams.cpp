/*
 * Turns the four adjustments into text and back, and works out the colour they give. Both
 * directions shift a value by NEUTRAL, so that negative ones need no sign. Reading ends in the
 * constructor, which computes the colour offset once.
 */
#include "game/Vantrel/Data/SkinToneParams.h"

#include "game/Vantrel/Data/CharacterSkinTones.h"

#include <algorithm>
#include <charconv>
#include <cstdio>

namespace game {
namespace {

constexpr int NEUTRAL = 2047, HIGHEST = 4095; // in the text

int readGroup(std::string_view text, std::size_t index)
{
    // The start is held to the text's length, as substr throws beyond it.
    const std::string_view digits = text.substr(std::min(text.size(), 3 * index), 3);
    int value = NEUTRAL;
    // from_chars would accept a minus sign. Where it can't read a number, value stays NEUTRAL and
    // the group gives 0.
    if (!digits.starts_with('-')) std::from_chars(digits.data(), digits.data() + digits.size(), value, 16);
    return value - NEUTRAL;
}

} // namespace

SkinToneParams::SkinToneParams(int brightness, int contrast, int saturation, int hue)
    : mBrightness(brightness), mContrast(contrast), mSaturation(saturation), mHue(hue), mColorOffset{}
{
    const std::uint32_t before = CharacterSkinTones::REFERENCE;
    // The four adjustments must be set by now, since *this is read here while its offset is still
    // zero.
    const std::uint32_t after = CharacterSkinTones::getColorAfterSkinToneEffect(before, *this);
    for (int i = 0; i < 3; ++i) {
        const int shift = 16 - 8 * i;
        mColorOffset[static_cast<std::size_t>(i)] =
            static_cast<float>(int(after >> shift & 255) - int(before >> shift & 255)) / 255;
    }
}

std::optional<SkinToneParams> SkinToneParams::fromString(std::string_view text)
{
    if (text.empty()) return std::nullopt;
    return SkinToneParams(readGroup(text, 0), readGroup(text, 1), readGroup(text, 2), readGroup(text, 3));
}

std::string SkinToneParams::toString() const
{
    std::string text;
    for (const int value : {mBrightness, mContrast, mSaturation, mHue}) {
        char group[4];
        // Clamping keeps the sum within 0 to FFF, so three digits and the final zero fill group
        // exactly: 0 becomes 7FF, -3000 becomes 000.
        std::snprintf(group, sizeof group, "%03X", unsigned(std::clamp(value, -NEUTRAL, HIGHEST - NEUTRAL) + NEUTRAL));
        text += group;
    }
    return text;
}

} // namespace game
