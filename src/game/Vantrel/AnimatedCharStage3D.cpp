/*
 * Draws a character with the GPU, either by way of a cached picture or straight to the screen. In
 * both cases drawAllMeshes sets the matrix, blending and colours and runs the base class's
 * drawMeshes, which sorts the meshes and hands them to drawSkinnedMesh or drawBitmapMesh; these
 * fetch the buffers and end in draw. mMeshSpace carries the placement down, and mIsPartMissing
 * carries the news of a missing atlas back up.
 */
#include "game/Vantrel/AnimatedCharStage3D.h"

#include "game/Renderer/HWPrograms.h"
#include "game/Renderer/HardwareRoomDisplay.h"
#include "game/Renderer/RenderableSprite.h"
#include "game/Vantrel/AnimatedCharShadow.h"
#include "game/Vantrel/Data/Configuration.h"
#include "game/Vantrel/ResourceManager.h"
#include "game/Vantrel/Stage3DBuffersAllocator.h"
#include "game/utils/EnableFeatures.h"

#include <algorithm>
#include <array>
#include <utility>

namespace game {

using rt::Matrix4;
using Renderer = HardwareRoomDisplay;

namespace {

constexpr double LARGE_SCREEN = 2000;

Renderer& renderer() { return *Renderer::instance(); }

// What the projection spans, in pixels.
rt::Point spannedSize()
{
    // An orthographic projection has 2 / width in m[0] and -2 / height in m[5], as y runs
    // downwards; 0.002 in m[0] gives a width of 1000.
    const Matrix4& projection = renderer().getProjMatrix();
    return {2 / projection.m[0], -2 / projection.m[5]};
}

// A character drawn at double size needs the room on smaller screens too.
bool needsLargePicture() { return spannedSize().x > LARGE_SCREEN + 0.5 || Configuration::worldScaleFactor() > 1; }

} // namespace

// The picture's size is settled once, here: a later change of the screen or the world scale
// doesn't alter it.
AnimatedCharStage3D::AnimatedCharStage3D(const std::string& charType)
    : AnimatedCharAbstract(charType), mWidth(needsLargePicture() ? 256 : 128), mHeight(needsLargePicture() ? 512 : 256)
{
}

AnimatedCharStage3D::~AnimatedCharStage3D() = default;

// Some animations reach too far for a picture of this size.
void AnimatedCharStage3D::chooseTargetScale()
{
    // The exchange notes the new version and returns the old one, so the names are searched only
    // once for each look.
    if (std::exchange(mScaledVersion, lookVersion()) == lookVersion()) return;
    static constexpr const char* WIDE[] = {"CHEERING_LEFT", "SHOOTBOW", "FISHING", "FISHIDLE", "AGGTALK", "THROWKNIFE"};
    const bool isWide = std::ranges::any_of(
        WIDE, [this](const char* name) { return shownAnimation().find(name) != std::string_view::npos; });
    mTargetScale = isWide ? 0.75 : 1;
}

// As large as on the screen, unless the picture is too small for that.
double AnimatedCharStage3D::pictureZoom() const
{
    const double largest = renderTargetScale();
    return scaleX <= 1 ? std::min(renderer().worldScale, largest) : largest;
}

double AnimatedCharStage3D::yOffset() const
{
    return std::trunc(Configuration::getInstance().getCharOffset(getCharType()) * Configuration::worldScaleFactor());
}

// From the whole picture to the world. The character's middle is the picture's.
Matrix4 AnimatedCharStage3D::pictureMatrix() const
{
    // Undoes the target scale, so a character drawn smaller comes out at its proper size. With
    // scaleX 1, a target scale of 0.75 and a width of 128, the picture spans about 171 units and
    // starts 85 to the left of the position.
    const double x = scaleX / renderTargetScale(), y = scaleY / renderTargetScale();
    return Matrix4::scaling(x, y).then(
        Matrix4::translation(position().x - mWidth / 2.0 * x, position().y + yOffset() * scaleY - mHeight / 2.0 * y));
}

void AnimatedCharStage3D::drawMeshes()
{
    chooseTargetScale();
    const Matrix4 place = pictureMatrix();
    if (!renderer().isSpriteInFrustrum(place, mWidth, mHeight)) return;
    if (EnableFeatures::multipassCharacter_NeededForOutline) {
        // Comes before the shadow because it switches the render target; the shadow is then drawn
        // first so that the character covers it.
        renderCharacterToSprite();
        AnimatedCharShadow::renderShadowXY(position().x, position().y);
        drawCharacterFromSprite(place);
    } else {
        AnimatedCharShadow::renderShadowXY(position().x, position().y);
        // Multiplied by alpha below, since drawAllMeshes blends the source with factor one: {1,
        // 0.5, 0, 0.5} becomes {0.5, 0.25, 0, 0.5}.
        const HWColorEffects::Color c = colorEffect().value_or(HWColorEffects::none);
        drawAllMeshes(Matrix4::scaling(scaleX, scaleY)
                          .then(Matrix4::translation(position().x, position().y + yOffset() * scaleY)),
                      {c[0] * c[3], c[1] * c[3], c[2] * c[3], c[3]});
    }
}

void AnimatedCharStage3D::renderCharacterToSprite()
{
    // Taken before drawing: when drawMeshes takes up a waiting animation on the way, lookVersion
    // grows past this one and the next call draws anew. mRendered starts at version -1, which no
    // character has, so the first call always draws.
    const Picture wanted{currentFrame(), renderer().worldScale, lookVersion(), renderer().contextNumber()};
    if (wanted == mRendered) return;
    // A texture belongs to the context that made it, so a new context needs a new sprite.
    if (!mSpriteSheetCache || mRendered.contextNumber != wanted.contextNumber) {
        mSpriteSheetCache = std::make_unique<RenderableSprite>();
        mSpriteSheetCache->InitWithBitmapData(rt::Image(mWidth, mHeight), 0, 0, true, "Avatar_Cache_Sprite");
    }
    rt::Context3D& context = *renderer().context3D();
    context.setRenderToTexture(mSpriteSheetCache->texture->stage3DTexture.get());
    context.clear(0, 0, 0, 0);
    const rt::Point screen = spannedSize(); // the projection spans the picture now
    // Maps coordinates around the picture's middle to the full projection: with 1000 across and a
    // width of 128, x = 64 goes to 64 * 7.8125 + 500 = 1000, the right edge.
    renderer().setTemporaryViewMatrix(
        Matrix4::scaling(screen.x / mWidth, screen.y / mHeight).then(Matrix4::translation(screen.x / 2, screen.y / 2)));
    const double zoom = pictureZoom();
    // No colour effect goes into the picture; drawCharacterFromSprite applies it, so a new effect
    // needs no new drawing.
    const bool isWhole = drawAllMeshes(Matrix4::scaling(zoom, zoom), HWColorEffects::none);
    context.setRenderToBackBuffer();
    renderer().restoreViewMatrix();
    mRendered = wanted;
    if (!isWhole) mRendered.lookVersion = -1; // try again
}

void AnimatedCharStage3D::drawCharacterFromSprite(const Matrix4& place)
{
    rt::Context3D& context = *renderer().context3D();
    // The character fills only the middle of its picture when it is small on the screen.
    const double zoom = renderTargetScale() / pictureZoom();
    context.setVertexMatrix(Renderer::VERTEX_PROGRAM_UV_SCALE_MATRIX_CONSTANT_OFFSET,
                            Matrix4::translation(-0.5, -0.5)
                                .then(Matrix4::scaling(1 / zoom, 1 / zoom))
                                .then(Matrix4::translation(0.5, 0.5)));
    const HWPrograms& programs = renderer().programs();
    const rt::Program* program = programs.defaultProgramMultipassNoOutline.get();
    if (EnableFeatures::outlineShader) {
        // Divided by zoom because the quad enlarges the picture by that much; dividing by width
        // and height below turns pixels into texture coordinates.
        const double radius = EnableFeatures::outlineBlurRadius / zoom * Configuration::worldScaleFactor();
        context.setFragmentConstants(
            Renderer::PIXEL_PROGRAM_PIXEL_BLUR_OFFSET,
            std::array{static_cast<float>(radius / mWidth), static_cast<float>(radius / mHeight), 1.0F, 4.0F});
        context.setFragmentConstants(Renderer::PIXEL_PROGRAM_OUTLINE_MULTIPLIER_OFFSET,
                                     std::array{static_cast<float>(EnableFeatures::outlineAlphaLow),
                                                static_cast<float>(EnableFeatures::outlineAlphaHigh),
                                                static_cast<float>(EnableFeatures::outlineRGBMultiplier),
                                                static_cast<float>(EnableFeatures::outlineAlphaMultiplier)});
        program = programs.defaultProgramOutline.get();
    }
    renderer().drawQuad(*program, *mSpriteSheetCache, place, colorEffect().value_or(HWColorEffects::none));
}

// --- the meshes

// False when a part of the character isn't there yet.
bool AnimatedCharStage3D::drawAllMeshes(const Matrix4& place, const HWColorEffects::Color& color)
{
    const double scale = Configuration::worldScaleFactor() * Configuration::characterScale;
    // A negative x scale mirrors around the character's own middle, because it comes before the
    // placement.
    mMeshSpace = Matrix4::scaling(isMirrored() ? -scale : scale, scale).then(place);
    mIsPartMissing = false;
    rt::Context3D& context = *renderer().context3D();
    context.setBlendFactors(rt::BlendFactor::one, rt::BlendFactor::oneMinusSourceAlpha);
    context.setFragmentConstants(Renderer::PIXEL_PROGRAM_COLOR_TRANSFORM_OFFSET, color);
    // Named in full: a virtual call would land in this class's drawMeshes and never end.
    AnimatedCharAbstract::drawMeshes();
    // Puts the shared constants back, so that later drawings don't inherit this character's tone
    // or colour.
    context.setFragmentConstants(Renderer::PIXEL_PROGRAM_SKIN_COLOR_TRANSFORM_OFFSET, HWColorEffects::zero);
    context.setFragmentConstants(Renderer::PIXEL_PROGRAM_COLOR_TRANSFORM_OFFSET, HWColorEffects::none);
    renderer().restoreBlendFactorsToDefault();
    return !mIsPartMissing;
}

void AnimatedCharStage3D::drawSkinnedMesh(const MeshData& mesh, SkinnedMeshFrameData& frame)
{
    const rt::Texture* texture = Stage3DBuffersAllocator::allocateSkinnedBuffers(mesh, frame);
    if (!texture) return noteMissing(mesh.meshName());
    rt::Context3D& context = *renderer().context3D();
    context.setFragmentConstants(Renderer::PIXEL_PROGRAM_UV_LIMITS_OFFSET, frame.stage3DLimits);
    context.setFragmentConstants(Renderer::PIXEL_PROGRAM_MISC_CONSTS_OFFSET, Renderer::miscShaderConstants);
    context.setFragmentConstants(Renderer::PIXEL_PROGRAM_UV_SKINMASK_LIMITS_OFFSET, frame.stage3DSkinMaskLimits);
    const HWPrograms& programs = renderer().programs();
    draw(frame.geometry, *texture, *programs.programSkinnedMeshMipMap, *programs.programSkinnedMeshSkinToneMipMap,
         mMeshSpace);
}

void AnimatedCharStage3D::drawBitmapMesh(const MeshData& mesh, BitmapMeshFrameData& frame)
{
    const rt::Texture* texture = Stage3DBuffersAllocator::allocateBitmapBuffers(mesh, frame);
    if (!texture) return noteMissing(mesh.meshName());
    // mMeshSpace multiplies by worldScaleFactor, which this division cancels: at a resource scale
    // of 1 and a factor of 2, a pixel is 1 unit here and 2 * characterScale before the final
    // placement.
    const double unitsAPixel = 2 * ResourceManager::getManager()->resourceScale() / Configuration::worldScaleFactor();
    const Matrix4 place = Matrix4::rotationZ(-frame.rotation)
                              .then(Matrix4::scaling(unitsAPixel, unitsAPixel))
                              .then(Matrix4::translation(frame.position.x, frame.position.y))
                              .then(mMeshSpace);
    const HWPrograms& programs = renderer().programs();
    const rt::Program& plain = *programs.programBitmapMeshMipMap;
    draw(frame.geometry, *texture, plain, *programs.programBitmapMeshSkinToneMipMap, place);
    if (mesh.compositeItem().empty()) return;
    texture = Stage3DBuffersAllocator::allocateCompositeBuffers(mesh, frame);
    if (!texture) return noteMissing(mesh.compositeItem());
    // Lies over the mesh, in the same place; with plain in both slots the skin tone program is
    // never chosen.
    draw(frame.compositeGeometry, *texture, plain, plain, place);
}

// An atlas that can't be had is nothing to wait for.
void AnimatedCharStage3D::noteMissing(const std::string& atlas)
{
    mIsPartMissing = mIsPartMissing || !ResourceManager::getManager()->isResourceAvailable(atlas);
}

void AnimatedCharStage3D::draw(MeshGeometry& geometry, const rt::Texture& texture, const rt::Program& plain,
                               const rt::Program& withSkinTone, const Matrix4& place)
{
    rt::Context3D& context = *renderer().context3D();
    const bool hasSkin = geometry.skinMaskUVBuffer && skinTone();
    if (hasSkin)
        context.setFragmentConstants(Renderer::PIXEL_PROGRAM_SKIN_COLOR_TRANSFORM_OFFSET, skinTone()->colorOffset());
    context.setProgram(hasSkin ? &withSkinTone : &plain);
    context.setTexture(0, &texture);
    context.setStream(0, geometry.vertexBuffer.get(), 0, rt::VertexFormat::float2);
    context.setStream(1, geometry.uvBuffer.get(), 0, rt::VertexFormat::float2);
    context.setStream(2, hasSkin ? geometry.skinMaskUVBuffer.get() : nullptr, 0, rt::VertexFormat::float2);
    context.setVertexMatrix(Renderer::VERTEX_PROGRAM_WORLD_MATRIX_CONSTANT_OFFSET, place);
    context.drawTriangles(geometry.indexBuffer.get());
    // Stream 2 would otherwise still point to a buffer that is released next.
    context.setStream(2, nullptr);
    Stage3DBuffersAllocator::releaseBuffers(geometry);
}

} // namespace game
