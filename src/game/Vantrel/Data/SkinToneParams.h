#pragma once

#include <array>
#include <optional>
#include <string>
#include <string_view>

namespace game {

// A skin tone: four adjustments of the reference skin colour. Its text has three hexadecimal
// digits for each.
class SkinToneParams {
public:
    SkinToneParams(int brightness, int contrast, int saturation, int hue);
    // None for an empty text. Groups that can't be read count as 0.
    static std::optional<SkinToneParams> fromString(std::string_view text);
    std::string toString() const;

    int brightness() const { return mBrightness; }
    int contrast() const { return mContrast; }
    int saturation() const { return mSaturation; }
    int hue() const { return mHue; }
    // What the tone adds to the reference colour, for the skin areas of characters: parts of 1, last 0.
    const std::array<float, 4>& colorOffset() const { return mColorOffset; }

private:
    int mBrightness, mContrast, mSaturation, mHue;
    std::array<float, 4> mColorOffset;
};

} // namespace game
