// The renderer's frame, and what drawers use in it.
#include "game/Renderer/HardwareRoomDisplay.h"

#include "game/Renderer/HWBackground.h"
#include "game/Renderer/HWPrograms.h"
#include "game/Renderer/RenderableSprite.h"
#include "game/utils/EnableFeatures.h"

#include <algorithm>

namespace game {

using rt::Matrix4;

// Draws the world first, so that the screen objects lie over it. The world needs both the full
// mode and a background; in the nothing mode the frame is presented without a clear or a draw.
void HardwareRoomDisplay::render()
{
    if (mRenderMode == RENDER_MODE_NOTHING) return mContext3D->present();
    mContext3D->clear(1, 1, 1, 1);
    // Set before anything is drawn, because isSpriteInFrustrum goes by it.
    mFrustrumCullingEnabled = !isAtMinZoom && EnableFeatures::frustrumCulling;
    if (mRenderMode == RENDER_MODE_ALL && mBackgournd) renderWorld();
    // A new view, else the world's scroll and zoom would still hold for the screen objects.
    beginPass({});
    mScreenObjects.render();
    mContext3D->present();
}

void HardwareRoomDisplay::renderWorld()
{
    // Scroll comes before zoom, so it counts in unscaled pixels: with a scroll of 10 and a scale
    // of 2, a point at 5 lands at (5 + 10) * 2 = 30.
    const Matrix4 scroll = Matrix4::translation(mScene.x, mScene.y), zoom = Matrix4::scaling(worldScale, worldScale);
    beginPass(scroll.then(zoom));
    mBackgournd->render();

    const rt::Point zero = mBackgournd->worldZero();
    beginPass(scroll.then(Matrix4::translation(zero.x, zero.y)).then(zoom));
    for (std::size_t i = 0; i < mObjects.size(); ++i) mObjects[i]->render();
    for (int layer = 0; layer <= LAYER_MAX; ++layer) mOverlays.renderLayer(layer);
    // The view already adds the world zero, so it is taken off the foreground's place here: place
    // 130 with zero 100 gives 30, which the view turns back into 130.
    if (mForeground && showsForeground())
        drawQuad(*mPrograms->defaultProgramCompressedAlpha, *mForeground,
                 Matrix4::translation(mForegroundLocation.x - zero.x, mForegroundLocation.y - zero.y));
}

void HardwareRoomDisplay::beginPass(const Matrix4& view)
{
    mViewMat = view;
    uploadView(view);
}

void HardwareRoomDisplay::uploadView(const Matrix4& view)
{
    // Kept as a member because areaOnScreen must use the same matrix that the GPU has, or culling
    // and draw areas would not match the picture.
    mViewProjMat = view.then(mProjMat);
    mContext3D->setVertexMatrix(VERTEX_PROGRAM_VIEW_PROJECTION_MATRIX_CONSTANT_OFFSET, mViewProjMat);
}

void HardwareRoomDisplay::restoreBlendFactorsToDefault()
{
    mContext3D->setBlendFactors(rt::BlendFactor::sourceAlpha, rt::BlendFactor::oneMinusSourceAlpha);
}

bool HardwareRoomDisplay::isSpriteInFrustrum(const Matrix4& worldMatrix, double width, double height) const
{
    if (!mFrustrumCullingEnabled) return true;
    const rt::Rect area = areaOnScreen(worldMatrix, {0, 0, width, height});
    // The screen spans -1 to 1 on both axes. Touching an edge counts as visible: a span from 1 to
    // 1.5 passes, one from 1.1 to 1.5 doesn't.
    return area.x <= 1 && area.right() >= -1 && area.y <= 1 && area.bottom() >= -1;
}

// Mirrored and turned ones too.
rt::Rect HardwareRoomDisplay::areaOnScreen(const Matrix4& worldMatrix, const rt::Rect& rect) const
{
    const Matrix4 toScreen = worldMatrix.then(mViewProjMat);
    // Takes the x and y parts of both axes and of the translation. Dropping z and w suits flat
    // views without perspective.
    const rt::Matrix2D flat{toScreen.m[0], toScreen.m[1], toScreen.m[4], toScreen.m[5], toScreen.m[12], toScreen.m[13]};
    return flat.apply(rect);
}

void HardwareRoomDisplay::drawSprite(const rt::Program& program, const rt::Texture& texture,
                                     const SpriteConstants& constants, const Matrix4& worldMatrix,
                                     const HWColorEffects::Color& color)
{
    rt::Context3D& context = *mContext3D;
    context.setProgram(&program);
    context.setTexture(0, &texture);
    context.setStream(0, mSpriteVB.get(), 0, rt::VertexFormat::float2);
    // Unsets the texture coordinates that drawQuad puts in stream 1; here they come from the
    // constants.
    context.setStream(1, nullptr);
    context.setVertexMatrix(VERTEX_PROGRAM_WORLD_MATRIX_CONSTANT_OFFSET, worldMatrix);
    context.setVertexConstants(VERTEX_PROGRAM_SPRITE_SCALE_CONSTANT_OFFSET, constants.registers());
    context.setFragmentConstants(PIXEL_PROGRAM_COLOR_TRANSFORM_OFFSET, color);
    const rt::Rect area =
        areaOnScreen(worldMatrix, {constants.xOffset, constants.yOffset, constants.width, constants.height});
    context.drawTriangles(mSpriteIB.get(), 0, -1, &area);
}

void HardwareRoomDisplay::drawQuad(const rt::Program& program, const RenderableSprite& sprite,
                                   const Matrix4& worldMatrix, const HWColorEffects::Color& color)
{
    // An empty sprite leaves the context's state untouched.
    if (!sprite.texture) return;
    rt::Context3D& context = *mContext3D;
    context.setProgram(&program);
    context.setTexture(0, sprite.texture->stage3DTexture.get());
    context.setStream(0, sprite.vertexBuffer.get(), 0, rt::VertexFormat::float3);
    context.setStream(1, sprite.uvBuffer.get(), 0, rt::VertexFormat::float2);
    context.setVertexMatrix(VERTEX_PROGRAM_WORLD_MATRIX_CONSTANT_OFFSET, worldMatrix);
    context.setFragmentConstants(PIXEL_PROGRAM_COLOR_TRANSFORM_OFFSET, color);
    const rt::Rect area = areaOnScreen(worldMatrix, {0, 0, sprite.size.x, sprite.size.y});
    context.drawTriangles(sprite.indexBuffer.get(), 0, -1, &area);
}

} // namespace game
