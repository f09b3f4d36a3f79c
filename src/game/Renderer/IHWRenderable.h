#pragma once

namespace game {

// Anything that the renderer draws in one of its lists. When it ends it leaves them all.
class IHWRenderable {
public:
    IHWRenderable() = default;
    IHWRenderable(const IHWRenderable&) = delete;
    IHWRenderable& operator=(const IHWRenderable&) = delete;
    virtual ~IHWRenderable();

    // Draws itself now. The renderer has set the view; world matrix, program, textures, buffers
    // and fragment constants are the object's affair (see HardwareRoomDisplay::drawSprite).
    virtual void render() = 0;
    virtual void dispose() = 0; // frees its GPU data
};

} // namespace game
