#pragma once

#include "game/UIUtilities/KVNButton.h"
#include "game/Vantrel/Data/CharacterSkinTones.h"
#include "runtime/display/DisplayObjectContainer.h"

#include <vector>

namespace game {

// The swatches "colorItem0", "colorItem1" and so on of a clip, one for each skin tone offered.
class ColorPicker {
public:
    explicit ColorPicker(const rt::DisplayObjectContainer& container);

    // `colors`: skin tones as texts. Each swatch shows what its tone makes of the base colour.
    void activate(const std::vector<std::string>& colors, std::uint32_t baseColor = CharacterSkinTones::REFERENCE);
    void deactivate();
    void mark(const std::string& color); // as picked; another one marks none
    void setSelectHandler(std::function<void(const std::string&)> handler) { mSelectHandler = std::move(handler); }

private:
    std::vector<std::unique_ptr<KVNButton>> mButtons;
    std::vector<std::string> mColors;
    std::function<void(const std::string&)> mSelectHandler;
};

} // namespace game
