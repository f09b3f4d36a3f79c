#pragma once

#include "game/Components/CharacterComp/CharacterView.h"

namespace game {

class Content;
class RenderData;

// One picture in place of an animated character, for weak devices.
class StaticCharacterView : public CharacterView {
public:
    using CharacterView::CharacterView;
    ~StaticCharacterView() override;

    std::string getCharType() const override { return "M"; }
    // Loads the picture that goes with the object's visual type.
    void setDesc(const CharacterDescription& character, const std::string& startingAnim = "",
                 bool restartAnimation = true, std::shared_ptr<DynamicPlacementObjectDesc> desc = nullptr) override;
    void deactivate() override;
    void render() override;
    void renderWithPositionAndColorEffects(double x, double y, const HWColorEffects::Color& effect) override;

private:
    void onPictureLoaded(const Content& content);

    std::string mAssetURL;
    std::unique_ptr<RenderData> mRenderData; // null until the picture is there
};

} // namespace game
