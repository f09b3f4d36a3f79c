/*
 * Draws a loaded object each time render() is called: first the shadow, then either the current
 * frame of its sheet or its single texture. Both start from the offset place that loading worked
 * out. The tint is chosen anew on every draw from the placement state and the flags.
 */
#include "game/Renderer/HWPrograms.h"
#include "game/Renderer/HardwareRoomDisplay.h"
#include "game/Renderer/TileBasedRoomDisplay/DynamicPlacementObject.h"
#include "game/Renderer/TileBasedRoomDisplay/RenderData.h"
#include "game/Renderer/TileBasedRoomDisplay/SpriteSheetAnimation.h"
#include "runtime/display/MovieClip.h"

#include <cmath>

namespace game {

void DynamicPlacementObject::setPlacementEnabled(bool enabled)
{
    mPlacementEnabled = enabled;
    // Refusal is a tint of its own, not the lack of one; objectPlaced() brings back the normal
    // colours.
    mCurrentObjectEffect = enabled ? GreenColorTransform : RedColorTransform;
}

const HWColorEffects::Color& DynamicPlacementObject::colorEffect() const
{
    // The order is the priority: a placement tint hides highlight, queue and gloom, and a
    // highlighted object in the queue shows only the highlight.
    if (mCurrentObjectEffect == GreenColorTransform) return HWColorEffects::placeable;
    if (mCurrentObjectEffect == RedColorTransform) return HWColorEffects::nonPlaceable;
    if (mIsHighlighted) return HWColorEffects::highlight;
    if (mIsInQueue) return HWColorEffects::queue;
    return mIsUnderGloom ? HWColorEffects::gloom : HWColorEffects::none;
}

void DynamicPlacementObject::render()
{
    const bool hasPicture = mObjRenderData || mSpriteSheetAnimation;
    if (!hasPicture || (mImage && !mImage->visible()) || !visible() || alpha() == 0) return;
    HardwareRoomDisplay& renderer = *HardwareRoomDisplay::instance();
    const rt::Program& program = *renderer.programs().spriteProgramCompressedAlpha;
    // The shadow goes by WorldPosY(), not drawnY(), so it stays where it is when the picture is
    // raised. It is neither mirrored nor tinted.
    if (mShadowRenderData)
        renderer.drawSprite(program, *mShadowRenderData->texture.stage3DTexture, mShadowRenderData->mSpriteScale,
                            rt::Matrix4::translation(WorldPosX() + mShadowOffset.x, WorldPosY() + mShadowOffset.y));

    auto world = rt::Matrix4::translation(WorldPosX(), drawnY());
    // At width 100, x 0 goes to 100 and x 100 goes to 0, before the move to the object's place.
    if (mVisualScaleX == -1) // about the middle, so that it covers the same place
        world = rt::Matrix4::scaling(-1, 1).then(rt::Matrix4::translation(std::trunc(width()), 0)).then(world);
    if (mSpriteSheetAnimation) {
        // Must come before texture() and getSpriteScaleConstants(), which read the animation and
        // frame chosen here.
        mSpriteSheetAnimation->update();
        renderer.drawSprite(program, mSpriteSheetAnimation->texture(), mSpriteSheetAnimation->getSpriteScaleConstants(),
                            world, colorEffect());
    } else if (renderer.isSpriteInFrustrum(world, std::trunc(width()), std::trunc(height()))) {
        renderer.drawSprite(program, *mObjRenderData->texture.stage3DTexture, mObjRenderData->mSpriteScale, world,
                            colorEffect());
    }
}

} // namespace game
