#pragma once

#include "game/Vantrel/ResourceEntry.h"
#include "runtime/display/Geometry.h"

#include <array>
#include <cstdint>
#include <memory>
#include <vector>

namespace rt {
struct AmfValue;
class IndexBuffer;
class VertexBuffer;
} // namespace rt

namespace game {

// Triangles ready for the GPU, made at the first draw; positions and texture coordinates in
// pairs. The buffers are lent for the time of a draw.
struct MeshGeometry {
    std::vector<float> vertices, uv, skinMaskUV;
    std::vector<std::uint16_t> indices;

    std::shared_ptr<rt::VertexBuffer> vertexBuffer, uvBuffer, skinMaskUVBuffer;
    std::shared_ptr<rt::IndexBuffer> indexBuffer;
};

// How one joint's mesh looks in one frame of an animation.
class BaseMeshFrameData {
public:
    virtual ~BaseMeshFrameData() = default;
    // Reads the frame as animation files have it; those with texture coordinates are skinned.
    static std::unique_ptr<BaseMeshFrameData> create(const rt::AmfValue& object);

    unsigned zOrder = 0; // larger is in front
    TileIndex tileIndecies;
    MeshGeometry geometry;
};

// A flat picture. Positions count from the character's middle.
class BitmapMeshFrameData : public BaseMeshFrameData {
public:
    rt::Point position;             // of the middle of the picture's cell
    double rotation = 0;            // degrees, counterclockwise
    MeshGeometry compositeGeometry; // of the item that is drawn over it
};

// Triangles that show parts of a cell.
class SkinnedMeshFrameData : public BaseMeshFrameData {
public:
    // As the file has them: texture coordinates run from 0 to 1 over the cell. Given away once
    // the geometry is made.
    struct Source {
        std::vector<float> vertices, uv;
        std::vector<std::uint16_t> indices;
    } source;

    // Where in the texture the pictures lie: left, top, right, bottom.
    using Limits = std::array<float, 4>;
    Limits stage3DLimits{}, stage3DSkinMaskLimits{};
};

using MeshFrames = std::vector<std::unique_ptr<BaseMeshFrameData>>;

} // namespace game
