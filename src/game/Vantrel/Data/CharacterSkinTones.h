#pragma once

#include "runtime/display/Geometry.h"

#include <cstdint>

namespace game {

class SkinToneParams;

// What a skin tone does to colours.
class CharacterSkinTones {
public:
    static constexpr std::uint32_t REFERENCE = 0xF4CBBD; // the skin that tones are made for

    static rt::ColorMatrix getFilterFromSkinToneData(const SkinToneParams& tone);
    static std::uint32_t getColorAfterSkinToneEffect(std::uint32_t baseColor, const SkinToneParams& tone);
};

} // namespace game
