/*
 * Draws one downloaded picture where the base class plays animations. setDesc derives the address
 * from the object's visual type and starts the download, onPictureLoaded turns the bytes into
 * mRenderData, and rendering uses that once it is there. The base setDesc isn't called, so no
 * animated character is made and setAnimation returns false.
 */
#include "game/Components/CharacterComp/StaticCharacterView.h"

#include "game/Backend/Rooms/Data/InteractiveObjectDesc.h"
#include "game/Renderer/ATFData.h"
#include "game/Renderer/HWPrograms.h"
#include "game/Renderer/HardwareRoomDisplay.h"
#include "game/Renderer/TileBasedRoomDisplay/RenderData.h"
#include "game/Vantrel/AnimatedCharShadow.h"
#include "game/utils/Download/DownloadManager.h"
#include "game/utils/URLTranslator.h"

namespace game {
namespace {
constexpr rt::Point VISUAL_OFFSET{-64, -205}; // of the picture's corner, at scale 1
}

StaticCharacterView::~StaticCharacterView() = default;

void StaticCharacterView::setDesc(const CharacterDescription&, const std::string&, bool,
                                  std::shared_ptr<DynamicPlacementObjectDesc> desc)
{
    std::string name = desc ? desc->visualType : "";
    if (name.starts_with(InteractiveObjectDesc::NPC_MARK))
        name.erase(0, std::string_view(InteractiveObjectDesc::NPC_MARK).size());
    mAssetURL = DownloadManager::instance()->getCDNUrl(URLTranslator::getStaticNPCAtf(name));
    DownloadManager::instance()->loadFile(mAssetURL, this, [this, url = mAssetURL](const Content& content) {
        // An answer counts only if its address is still the wanted one. It is dropped after
        // another setDesc for a different picture, or after deactivate, which empties mAssetURL.
        if (url == mAssetURL) onPictureLoaded(content);
    });
    // The picture may still be on its way.
    onCharReady();
}

void StaticCharacterView::onPictureLoaded(const Content& content)
{
    const rt::SharedBytes bytes = content.bytes();
    // Without content the view keeps what it had.
    if (!bytes) return;
    const ATFData picture(bytes);
    // Released first, so that the old and the new picture aren't held together.
    mRenderData.reset();
    mRenderData = std::make_unique<RenderData>(picture, picture.width(), picture.height(), 1);
}

void StaticCharacterView::deactivate()
{
    mAssetURL.clear();
    mRenderData.reset();
    CharacterView::deactivate();
}

void StaticCharacterView::render() { renderWithPositionAndColorEffects(x(), y(), HWColorEffects::none); }

void StaticCharacterView::renderWithPositionAndColorEffects(double x, double y, const HWColorEffects::Color& effect)
{
    AnimatedCharShadow::renderShadowXY(x, y, scale());
    if (!mRenderData || !visible() || alpha() == 0) return;
    HardwareRoomDisplay& renderer = *HardwareRoomDisplay::instance();
    // Scaling comes first, so the offset has to be scaled by hand. At 0.75, feet at (200, 400) put
    // the corner at (152, 246.25).
    const auto place =
        rt::Matrix4::scaling(scale(), scale())
            .then(rt::Matrix4::translation(x + VISUAL_OFFSET.x * scale(), y + VISUAL_OFFSET.y * scale()));
    const Stage3DResrouce& texture = mRenderData->texture;
    if (renderer.isSpriteInFrustrum(place, texture.originalWidth, texture.originalHeight))
        renderer.drawSprite(*renderer.programs().spriteProgramCompressedAlpha, *texture.stage3DTexture,
                            mRenderData->mSpriteScale, place, effect);
}

} // namespace game
