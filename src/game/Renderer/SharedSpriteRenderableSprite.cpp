/*
 * Puts an image, or an empty render target of its size, into a power-of-two texture and works out
 * the constants that fit the unit quad to it. It makes no buffers of its own.
 */
#include "game/Renderer/SharedSpriteRenderableSprite.h"

#include "game/Renderer/Stage3DAllocator.h"
#include "game/Renderer/Stage3DUtils.h"

namespace game {
namespace {

// An image of 100 by 50 in a texture of 128 by 64 gives extents of 0.78125 both ways; offsets and
// origins stay 0.
SpriteConstants wholeImage(const Stage3DResrouce& texture)
{
    const auto width = static_cast<float>(texture.originalWidth), height = static_cast<float>(texture.originalHeight);
    return {width, height, width / static_cast<float>(texture.p2Width), height / static_cast<float>(texture.p2Height)};
}

} // namespace

// The constants are computed from the texture member, so that one must stay declared before them.
SharedSpriteRenderableSprite::SharedSpriteRenderableSprite(const rt::Image& image, double offsetX, double offsetY,
                                                           bool renderTarget, const std::string& hint, bool genMip)
    : texture(image.width, image.height, Stage3DUtils::nextPowerOfTwo(image.width),
              Stage3DUtils::nextPowerOfTwo(image.height), offsetX, offsetY),
      spriteSheetConstants(wholeImage(texture))
{
    texture.stage3DTexture = renderTarget ? Stage3DAllocator::createTexture(texture.p2Width, texture.p2Height,
                                                                            rt::TextureFormat::bgra, true, hint)
                                          : Stage3DUtils::createTexture(image, genMip, hint);
}

} // namespace game
