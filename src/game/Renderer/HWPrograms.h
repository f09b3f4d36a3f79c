#pragma once

#include "runtime/gpu/Context3D.h"

#include <memory>

namespace game {

// The shader programs of all that is drawn on the GPU. Every program transforms the positions
// of stream 0 by the object's world matrix and the view, and multiplies the colour by fragment
// constant 0; HardwareRoomDisplay lists the registers.
struct HWPrograms {
    using Program = std::shared_ptr<rt::Program>;

    explicit HWPrograms(rt::Context3D& context);

    // A texture on buffers of the drawer's own (texture coordinates in stream 1).
    Program defaultProgram;
    Program defaultProgramCompressed;
    Program defaultProgramCompressedAlpha;
    Program defaultProgramMipMap;

    // Parts of a character: the colours come out multiplied by their alpha. Skin tones have the
    // coordinates of the skin mask in stream 2; skinned meshes show only what lies in their
    // rectangle of the texture.
    Program programBitmapMeshSkinToneMipMap;
    Program programBitmapMeshMipMap;
    Program programSkinnedMeshSkinToneMipMap;
    Program programSkinnedMeshMipMap;

    // A whole character from its render target, with and without an outline.
    Program defaultProgramOutline;
    Program defaultProgramMultipassNoOutline;

    // A texture on the renderer's unit quad (see SpriteConstants).
    Program spriteProgramDefault;
    Program spriteProgramCompressedAlpha;
    Program spriteProgramCompressedAlphaNoDx5;

    // Stream 1 is a colour for each corner.
    Program coloredTriangleProgram;
};

} // namespace game
