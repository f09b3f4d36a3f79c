#include "game/UIUtilities/ColorPicker.h"

#include "game/Vantrel/Data/SkinToneParams.h"
#include "runtime/display/MovieClip.h"

#include <algorithm>

namespace game {
namespace {

void tint(rt::DisplayObject& node, std::uint32_t rgb)
{
    node.setColorTransform({.redMultiplier = 0,
                            .greenMultiplier = 0,
                            .blueMultiplier = 0,
                            .alphaMultiplier = node.alpha(),
                            .redOffset = double(rgb >> 16 & 255),
                            .greenOffset = double(rgb >> 8 & 255),
                            .blueOffset = double(rgb & 255)});
}

} // namespace

ColorPicker::ColorPicker(const rt::DisplayObjectContainer& container)
{
    for (int i = 0; i < container.numChildren(); ++i)
        if (const auto swatch = container.find<rt::MovieClip>("colorItem" + std::to_string(i)))
            mButtons.push_back(
                std::make_unique<KVNButton>(swatch, ButtonOptions{.stopPropagation = false, .draggable = true}));
}

void ColorPicker::activate(const std::vector<std::string>& colors, std::uint32_t baseColor)
{
    mColors = colors;
    for (std::size_t i = 0; i < std::min(colors.size(), mButtons.size()); ++i) {
        KVNButton& button = *mButtons[i];
        button.setClickHandler([this, color = colors[i]](rt::MouseEvent&) {
            mark(color);
            if (const auto handler = mSelectHandler) handler(std::string(color)); // which may end this one
        });
        button.activate();
        if (const auto tone = SkinToneParams::fromString(colors[i]))
            tint(*button.mc(), CharacterSkinTones::getColorAfterSkinToneEffect(baseColor, *tone));
    }
}

void ColorPicker::deactivate()
{
    for (const auto& button : mButtons) button->deactivate();
}

void ColorPicker::mark(const std::string& color)
{
    for (std::size_t i = 0; i < std::min(mColors.size(), mButtons.size()); ++i)
        if (mColors[i] == color)
            mButtons[i]->pick();
        else
            mButtons[i]->unPick();
}

} // namespace game
