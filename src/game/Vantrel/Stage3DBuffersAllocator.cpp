/*
 * Turns a frame and its atlas cell into positions, texture coordinates and indices, then lends GPU
 * buffers filled with them. An allocate call finds the cell, builds the geometry if the frame has
 * none yet, and lets fillBuffers take buffers from the shared pools. A returned texture means that
 * buffers are held until releaseBuffers gives them back after the draw. Null means that none were
 * lent, and then releaseBuffers must not be called.
 */
#include "game/Vantrel/Stage3DBuffersAllocator.h"

#include "game/Renderer/Stage3DAllocator.h"
#include "game/Renderer/Stage3DReady.h"
#include "game/Renderer/Stage3DResrouce.h"
#include "game/Vantrel/CoreInternalResourceWrapper.h"
#include "game/Vantrel/ResourceManager.h"
#include "game/utils/GlobalEvents.h"

#include <unordered_map>

namespace game {
namespace {

template <class Buffer>
using Pool = std::unordered_map<std::size_t, std::vector<std::shared_ptr<Buffer>>>; // by length of the data

struct Pools : rt::Owner {
    Pool<rt::VertexBuffer> vertices, uv;
    Pool<rt::IndexBuffer> indices;

    void clear() // buffers of a lost context went with it
    {
        vertices.clear();
        uv.clear();
        indices.clear();
    }
} pools;

std::shared_ptr<rt::VertexBuffer> lend(Pool<rt::VertexBuffer>& pool, const std::vector<float>& data, const char* hint)
{
    // The key counts floats, and two of them make a vertex: 8 floats need a buffer of 4 vertices.
    auto& free = pool[data.size()];
    if (free.empty()) free.push_back(Stage3DAllocator::createVertexBuffer(static_cast<int>(data.size() / 2), 2, hint));
    auto buffer = std::move(free.back());
    free.pop_back();
    // A pooled buffer still holds what an earlier draw put in, so it is filled at each lending.
    buffer->upload(data);
    return buffer;
}

std::shared_ptr<rt::IndexBuffer> lend(Pool<rt::IndexBuffer>& pool, const std::vector<std::uint16_t>& data)
{
    auto& free = pool[data.size()];
    if (free.empty()) free.push_back(Stage3DAllocator::createIndexBuffer(static_cast<int>(data.size()), "Vant_IB"));
    auto buffer = std::move(free.back());
    free.pop_back();
    buffer->upload(data);
    return buffer;
}

// The pictures of one cell, and the texture that they lie in.
struct Cell {
    const ResourceEntry* picture = nullptr;
    const ResourceEntry* skinMask = nullptr;
    const Stage3DResrouce* texture = nullptr; // null: not to be drawn
};

bool isEmpty(const ResourceEntry* entry)
{
    return !entry || entry->croppedImageSize.x == 0 || entry->croppedImageSize.y == 0;
}

Cell findCell(const std::string& meshName, TileIndex tile)
{
    CoreInternalResourceWrapper* atlas = ResourceManager::getManager()->getResource(meshName);
    if (!atlas) return {};
    Cell cell{atlas->getResourceEntry(ResourceEntry::RESOURCE_TYPE_IMAGE, tile),
              atlas->getResourceEntry(ResourceEntry::RESOURCE_TYPE_SKIN, tile), atlas->getStage3DResrouce()};
    // A mask without area counts as none, so that no coordinates or buffer are made for it.
    if (isEmpty(cell.skinMask)) cell.skinMask = nullptr;
    return cell;
}

// Left, top, right and bottom in the texture, drawn in by some pixels.
SkinnedMeshFrameData::Limits limitsOf(const ResourceEntry& entry, const Stage3DResrouce& texture, int inset = 0)
{
    const auto [x, y] = entry.positionInFile;
    const auto [width, height] = entry.croppedImageSize;
    const auto w = static_cast<float>(texture.p2Width), h = static_cast<float>(texture.p2Height);
    return {static_cast<float>(x + inset) / w, static_cast<float>(y + inset) / h,
            static_cast<float>(x + width - inset) / w, static_cast<float>(y + height - inset) / h};
}

// From coordinates in the cell to those in the texture.
std::vector<float> toTexture(const std::vector<float>& cellUV, const ResourceEntry& entry,
                             const Stage3DResrouce& texture)
{
    const auto side = static_cast<float>(ResourceManager::getManager()->spriteSize());
    // Taking the crop offset off the place in the atlas gives where the uncropped cell would
    // start. With side 256, position 100 and offset 20, dx is 80; a coordinate of 0.5 gives 128 +
    // 80 = 208 pixels, or 0.203125 in a texture 1024 wide.
    const auto dx = static_cast<float>(entry.positionInFile.x - entry.croppedImageOffset.x);
    const auto dy = static_cast<float>(entry.positionInFile.y - entry.croppedImageOffset.y);
    std::vector<float> result;
    result.reserve(cellUV.size());
    for (std::size_t i = 0; i + 1 < cellUV.size(); i += 2) {
        result.push_back((cellUV[i] * side + dx) / static_cast<float>(texture.p2Width));
        result.push_back((cellUV[i + 1] * side + dy) / static_cast<float>(texture.p2Height));
    }
    return result;
}

// In the order left bottom, left top, right top, right bottom.
std::vector<float> corners(const SkinnedMeshFrameData::Limits& box)
{
    // makeQuad's indices depend on this order, and positions and texture coordinates must share
    // it.
    const auto [left, top, right, bottom] = box;
    return {left, bottom, left, top, right, top, right, bottom};
}

// The picture's place counts from the middle of its cell.
void makeQuad(MeshGeometry& geometry, const Cell& cell)
{
    // Takes the place of an empty picture, so that the mesh still gets a quad and a texture; at
    // scale 1 its width is 1 - 1 = 0.
    static constexpr ResourceEntry NOTHING{{0, 0}, {1, 1}, {1, 1}};
    const CoreResourceManager& resources = *ResourceManager::getManager();
    const ResourceEntry& picture = isEmpty(cell.picture) ? NOTHING : *cell.picture;
    const float scale = resources.isLD() ? 2 : 1;
    const float toMiddle = 1 - static_cast<float>(resources.spriteSize()) / 2;
    // For a spriteSize of 256, toMiddle is -127. An offset of 20 and a width of 50 then reach from
    // -107 to -107 + 50 - 1 = -58 at scale 1, and from -214 to -115 at scale 2.
    const float left = (static_cast<float>(picture.croppedImageOffset.x) + toMiddle) * scale;
    const float top = (static_cast<float>(picture.croppedImageOffset.y) + toMiddle) * scale;
    geometry.vertices = corners({left, top, left + scale * static_cast<float>(picture.croppedImageSize.x) - 1,
                                 top + scale * static_cast<float>(picture.croppedImageSize.y) - 1});
    // Drawn in by one pixel at each side: a picture 50 wide at x = 100 is sampled from 101 to 149.
    // The mask keeps its full box.
    geometry.uv = corners(limitsOf(picture, *cell.texture, 1));
    if (cell.skinMask) geometry.skinMaskUV = corners(limitsOf(*cell.skinMask, *cell.texture));
    geometry.indices = {0, 1, 2, 2, 3, 0};
}

const rt::Texture* fillBuffers(MeshGeometry& geometry, const Cell& cell)
{
    if (geometry.vertices.empty() || geometry.indices.empty()) return nullptr;
    geometry.vertexBuffer = lend(pools.vertices, geometry.vertices, "Vant_VB");
    geometry.uvBuffer = lend(pools.uv, geometry.uv, "Vant_UV");
    if (!geometry.skinMaskUV.empty()) geometry.skinMaskUVBuffer = lend(pools.uv, geometry.skinMaskUV, "Vant_UV");
    geometry.indexBuffer = lend(pools.indices, geometry.indices);
    return cell.texture->stage3DTexture.get();
}

} // namespace

void Stage3DBuffersAllocator::init()
{
    pools.clear();
    GlobalEvents::addEventListener(Stage3DReady::STAGE_3D_READY, &pools, &Pools::clear);
}

// Only free buffers are dropped; those lent at the moment live on in their geometry and join the
// pools at release.
void Stage3DBuffersAllocator::reset() { pools.clear(); }

const rt::Texture* Stage3DBuffersAllocator::allocateSkinnedBuffers(const MeshData& mesh, SkinnedMeshFrameData& frame)
{
    const Cell cell = findCell(mesh.meshName(), frame.tileIndecies);
    // A skinned frame needs the picture to place its coordinates, whereas makeQuad can do without
    // one.
    if (!cell.texture || !cell.picture) return nullptr;
    MeshGeometry& geometry = frame.geometry;
    // Filled indices mark the geometry as made. The source is given away below, so both
    // conversions of its texture coordinates must come before it is reset.
    if (geometry.indices.empty()) {
        if (cell.skinMask) {
            geometry.skinMaskUV = toTexture(frame.source.uv, *cell.skinMask, *cell.texture);
            frame.stage3DSkinMaskLimits = limitsOf(*cell.skinMask, *cell.texture);
        }
        frame.stage3DLimits = limitsOf(*cell.picture, *cell.texture);
        geometry.uv = toTexture(frame.source.uv, *cell.picture, *cell.texture);
        geometry.vertices = std::move(frame.source.vertices);
        geometry.indices = std::move(frame.source.indices);
        frame.source = {};
    }
    return fillBuffers(geometry, cell);
}

const rt::Texture* Stage3DBuffersAllocator::allocateBitmapBuffers(const MeshData& mesh, BitmapMeshFrameData& frame)
{
    const Cell cell = findCell(mesh.meshName(), frame.tileIndecies);
    if (!cell.texture) return nullptr;
    if (frame.geometry.indices.empty()) makeQuad(frame.geometry, cell);
    return fillBuffers(frame.geometry, cell);
}

const rt::Texture* Stage3DBuffersAllocator::allocateCompositeBuffers(const MeshData& mesh, BitmapMeshFrameData& frame)
{
    Cell cell = findCell(mesh.compositeItem(), frame.tileIndecies);
    if (!cell.texture) return nullptr;
    // The overlay is drawn without a skin mask: makeQuad leaves skinMaskUV empty and no mask
    // buffer is lent.
    cell.skinMask = nullptr;
    if (frame.compositeGeometry.indices.empty()) makeQuad(frame.compositeGeometry, cell);
    return fillBuffers(frame.compositeGeometry, cell);
}

void Stage3DBuffersAllocator::releaseBuffers(MeshGeometry& geometry)
{
    // The lengths choose the pool, so the arrays must not change size between lending and release.
    // Moving leaves the pointers null, so each lending allows one release.
    pools.vertices[geometry.vertices.size()].push_back(std::move(geometry.vertexBuffer));
    pools.uv[geometry.uv.size()].push_back(std::move(geometry.uvBuffer));
    if (geometry.skinMaskUVBuffer) pools.uv[geometry.skinMaskUV.size()].push_back(std::move(geometry.skinMaskUVBuffer));
    pools.indices[geometry.indices.size()].push_back(std::move(geometry.indexBuffer));
}

} // namespace game
