/*
 * Draws one image as a scaled, translucent quad, using either a shared sprite or a texture of its
 * own. EnableFeatures::useSharedSprite is read only in makeQuad; render goes by whichever pointer
 * is set, so a changed switch takes effect at the next rebuild. The image is kept for that
 * rebuild, which happens when the context number has changed.
 */
#include "game/Renderer/HWBitmap.h"

#include "game/Renderer/HWPrograms.h"
#include "game/Renderer/HardwareRoomDisplay.h"
#include "game/Renderer/RenderableSprite.h"
#include "game/Renderer/SharedSpriteRenderableSprite.h"
#include "game/utils/EnableFeatures.h"

namespace game {

HWBitmap::HWBitmap(std::shared_ptr<const rt::Image> bd, double scale)
    : mImage(std::move(bd)), mWidth(mImage->width), mHeight(mImage->height), mScaleX(scale), mScaleY(scale)
{
    makeQuad();
}

HWBitmap::~HWBitmap() = default;

void HWBitmap::makeQuad()
{
    mContextNumber = HardwareRoomDisplay::instance()->contextNumber();
    mSharedSpriteBitmap.reset();
    mRenderableBitmap.reset();
    if (EnableFeatures::useSharedSprite)
        mSharedSpriteBitmap = std::make_unique<SharedSpriteRenderableSprite>(*mImage, 0, 0, false, "Shared Sprite");
    else
        mRenderableBitmap = std::make_unique<RenderableSprite>(*mImage, 0, 0, false, "HWBitmap");
}

void HWBitmap::render()
{
    if (!mRenderEnabled || !mImage) return;
    // Scaling comes first so that the position is not scaled along with the picture.
    const auto world = rt::Matrix4::scaling(mScaleX, mScaleY).then(rt::Matrix4::translation(mPosition.x, mPosition.y));
    HardwareRoomDisplay& renderer = *HardwareRoomDisplay::instance();
    // Tested before the rebuild, so that after a lost context a quad off the screen costs nothing
    // until it comes into view.
    if (!renderer.isSpriteInFrustrum(world, mWidth, mHeight)) return;
    if (mContextNumber != renderer.contextNumber()) makeQuad();
    const auto alpha = static_cast<float>(mAlpha);
    const HWColorEffects::Color color{alpha, alpha, alpha, alpha}; // the picture's colours contain its alpha
    if (mSharedSpriteBitmap)
        renderer.drawSprite(*renderer.programs().spriteProgramCompressedAlphaNoDx5,
                            *mSharedSpriteBitmap->texture.stage3DTexture, mSharedSpriteBitmap->spriteSheetConstants,
                            world, color);
    else
        renderer.drawQuad(*renderer.programs().defaultProgram, *mRenderableBitmap, world, color);
}

void HWBitmap::dispose()
{
    // The missing image makes render return early, before it could reach the sprites released
    // below.
    mImage.reset();
    mSharedSpriteBitmap.reset();
    mRenderableBitmap.reset();
}

} // namespace game
