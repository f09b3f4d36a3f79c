/*
 * Draws one image as a scaled quad in the room. The constructor wraps the image in one of two
 * kinds of sprite, depending on a feature switch, and render picks the shader program and draw
 * call that go with the kind it finds. Disposing drops the sprite, after which render returns at
 * once.
 */
#include "game/HWBitmap.h"

#include "game/HWPrograms.h"
#include "game/HardwareRoomDisplay.h"
#include "game/RenderableSprite.h"
#include "game/SharedSpriteRenderableSprite.h"
#include "game/utils/EnableFeatures.h"

namespace game {

HWBitmap::HWBitmap(const rt::Image& bd, double scale)
    : mWidth(bd.width), mHeight(bd.height), mScaleX(scale), mScaleY(scale)
{
    if (EnableFeatures::useSharedSprite)
        mSharedSpriteBitmap = std::make_unique<SharedSpriteRenderableSprite>(bd, 0, 0, false, "Shared Sprite");
    else
        mRenderableBitmap = std::make_unique<RenderableSprite>(bd, 0, 0, false, "HWBitmap");
}

HWBitmap::~HWBitmap() = default;

void HWBitmap::render()
{
    if (!mRenderEnabled || (!mSharedSpriteBitmap && !mRenderableBitmap)) return;
    // Scales first and moves second, so the position isn't scaled: with scale 2 and position 10, a
    // point at 5 lands on 20.
    const auto world = rt::Matrix4::scaling(mScaleX, mScaleY).then(rt::Matrix4::translation(mPosition.x, mPosition.y));
    HardwareRoomDisplay& renderer = *HardwareRoomDisplay::instance();
    // Width and height go in unscaled, since the matrix already holds the scale.
    if (!renderer.isSpriteInFrustrum(world, mWidth, mHeight)) return;
    if (mSharedSpriteBitmap)
        renderer.drawSprite(*renderer.programs().spriteProgramCompressedAlphaNoDx5,
                            *mSharedSpriteBitmap->texture.stage3DTexture, mSharedSpriteBitmap->spriteSheetConstants,
                            world);
    else
        renderer.drawQuad(*renderer.programs().defaultProgram, *mRenderableBitmap, world);
}

void HWBitmap::dispose()
{
    mSharedSpriteBitmap.reset();
    mRenderableBitmap.reset();
}

} // namespace game
