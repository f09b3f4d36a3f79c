#pragma once

#include "game/Vantrel/MeshData.h"

namespace game {

class CoreInternalResourceWrapper;
class Stage3DResrouce;

// Brings the meshes of characters to the GPU. Buffers are lent for one draw each, from pools of
// equal lengths, so that a character at play needs no new ones.
class Stage3DBuffersAllocator {
public:
    static void init(); // once there is a renderer
    static void reset();

    // Makes the frame's geometry at its first draw, and lends and fills its buffers. False when the
    // mesh's atlas has no picture for the frame.
    static bool allocateSkinnedBuffers(const MeshData& mesh, SkinnedMeshFrameData& frame);
    static bool allocateBitmapBuffers(const MeshData& mesh, BitmapMeshFrameData& frame);
    // The same for the item drawn over the mesh.
    static bool allocateCompositeBuffers(const MeshData& mesh, BitmapMeshFrameData& frame);

    static void releaseBuffers(MeshGeometry& geometry);

private:
    static bool createAndUploadBuffers(MeshGeometry& geometry);
};

} // namespace game
