#pragma once

#include "game/Vantrel/MeshData.h"

namespace rt {
class Texture;
}

namespace game {

// Brings the meshes of characters to the GPU. Buffers are lent for one draw each, from pools of
// equal lengths, so that a character at play needs no new ones.
class Stage3DBuffersAllocator {
public:
    static void init(); // once there is a renderer
    static void reset();

    // Makes the frame's geometry at its first draw, and lends and fills its buffers. Gives the
    // texture to draw with; null when the mesh's atlas isn't there or has no picture for the frame.
    static const rt::Texture* allocateSkinnedBuffers(const MeshData& mesh, SkinnedMeshFrameData& frame);
    static const rt::Texture* allocateBitmapBuffers(const MeshData& mesh, BitmapMeshFrameData& frame);
    // The same for the item drawn over the mesh.
    static const rt::Texture* allocateCompositeBuffers(const MeshData& mesh, BitmapMeshFrameData& frame);

    static void releaseBuffers(MeshGeometry& geometry);
};

} // namespace game
