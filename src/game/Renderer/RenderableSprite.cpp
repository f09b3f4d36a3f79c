/*
 * Builds a quad whose buffers hold its drawn size and the part of the texture that the picture
 * fills. Both Init functions make the texture first, since makeQuad reads the picture's and the
 * texture's sizes from it. Buffers come from Stage3DAllocator and go back there in dispose, which
 * leaves the sprite empty.
 */
#include "game/Renderer/RenderableSprite.h"

#include "game/Renderer/ATFData.h"
#include "game/Renderer/Stage3DAllocator.h"
#include "game/Renderer/Stage3DUtils.h"

#include <array>
#include <utility>

namespace game {

struct RenderableSprite::BufferHints {
    std::string uv, vertices, indices;
};

RenderableSprite::RenderableSprite(const rt::Image& image, double offsetX, double offsetY, bool renderTarget,
                                   const std::string& hint, bool genMips, double scale)
{
    InitWithBitmapData(image, offsetX, offsetY, renderTarget, hint, genMips, scale);
}

void RenderableSprite::InitWithBitmapData(const rt::Image& image, double offsetX, double offsetY, bool renderTarget,
                                          const std::string& hint, bool genMips, double scale)
{
    // An image of 100 by 60 gets a texture of 128 by 64.
    const int p2w = Stage3DUtils::nextPowerOfTwo(image.width), p2h = Stage3DUtils::nextPowerOfTwo(image.height);
    texture = std::make_unique<Stage3DResrouce>(image.width, image.height, p2w, p2h, offsetX, offsetY);
    texture->stage3DTexture =
        renderTarget ? Stage3DAllocator::createTexture(p2w, p2h, rt::TextureFormat::bgra, true, hint + " Tt")
                     : Stage3DUtils::createTexture(image, genMips, hint + " Tt");
    makeQuad(scale, {hint + " UV", hint + " VB", hint + " IN"});
}

void RenderableSprite::InitWithATFData(const ATFData& atfData, int width, int height, double offsetX, double offsetY,
                                       bool renderTarget, const std::string& hint, double scale)
{
    // The given size counts as the picture's and the container's as the texture's, so makeQuad
    // shows just that part.
    texture = std::make_unique<Stage3DResrouce>(width, height, atfData.width(), atfData.height(), offsetX, offsetY);
    texture->format = atfData.format();
    texture->stage3DTexture =
        renderTarget ? Stage3DAllocator::createTexture(atfData.width(), atfData.height(), atfData.format(), true, hint)
                     : Stage3DUtils::createTexture(atfData, hint);
    makeQuad(scale, {hint, hint, hint});
}

void RenderableSprite::makeQuad(double scale, const BufferHints& hints)
{
    size = {texture->originalWidth * scale, texture->originalHeight * scale};
    const auto width = static_cast<float>(size.x), height = static_cast<float>(size.y);
    // The share of the texture that the picture fills, 100 / 128 = 0.78125 for instance. Scale
    // changes the corners but not this.
    const auto u = static_cast<float>(double(texture->originalWidth) / texture->p2Width);
    const auto v = static_cast<float>(double(texture->originalHeight) / texture->p2Height);
    uvBuffer = Stage3DAllocator::createVertexBuffer(4, 2, hints.uv);
    // Both buffers list the corners in the same order: top left, bottom left, top right, bottom
    // right.
    uvBuffer->upload(std::array{0.0F, 0.0F, 0.0F, v, u, 0.0F, u, v});
    vertexBuffer = Stage3DAllocator::createVertexBuffer(4, 3, hints.vertices);
    vertexBuffer->upload(std::array{0.0F, 0.0F, 0.0F, 0.0F, height, 0.0F, width, 0.0F, 0.0F, width, height, 0.0F});
    indexBuffer = Stage3DAllocator::createIndexBuffer(6, hints.indices);
    // Two triangles that share the edge between corners 1 and 2.
    indexBuffer->upload(std::array<std::uint16_t, 6>{0, 1, 2, 2, 1, 3});
}

void RenderableSprite::dispose()
{
    // Each member is emptied as its buffer is taken, so the destructor finds nothing left after an
    // explicit dispose. Freeing a buffer twice would throw.
    if (const auto buffer = std::exchange(vertexBuffer, nullptr)) Stage3DAllocator::dispose(buffer);
    if (const auto buffer = std::exchange(uvBuffer, nullptr)) Stage3DAllocator::dispose(buffer);
    if (const auto buffer = std::exchange(indexBuffer, nullptr)) Stage3DAllocator::dispose(buffer);
    texture.reset();
}

} // namespace game
