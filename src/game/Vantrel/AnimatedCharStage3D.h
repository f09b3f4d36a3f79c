#pragma once

#include "game/Vantrel/AnimatedCharAbstract.h"
#include "runtime/gpu/Context3D.h"

namespace game {

class RenderableSprite;

// A character on the GPU. Its meshes are drawn into a picture of its own, anew only when it
// changes; the picture is shown with an outline and lies over the character's shadow.
class AnimatedCharStage3D : public AnimatedCharAbstract {
public:
    explicit AnimatedCharStage3D(const std::string& charType);
    ~AnimatedCharStage3D() override;

protected:
    void drawMeshes() override;
    void drawBitmapMesh(const MeshData& mesh, BitmapMeshFrameData& frame) override;
    void drawSkinnedMesh(const MeshData& mesh, SkinnedMeshFrameData& frame) override;

private:
    // What the picture shows; it is drawn anew when this changes.
    struct Picture {
        std::size_t frame = 0;
        double worldScale = 0;
        int lookVersion = -1;
        int contextNumber = 0;
        bool operator==(const Picture&) const = default;
    };

    void renderCharacterToSprite();
    void drawCharacterFromSprite(const rt::Matrix4& place);
    double renderTargetScale() const { return mTargetScale; }
    void chooseTargetScale();
    double pictureZoom() const; // the character's size in its picture
    double yOffset() const;
    rt::Matrix4 pictureMatrix() const;

    bool drawAllMeshes(const rt::Matrix4& place, const HWColorEffects::Color& color);
    void noteMissing(const std::string& atlas);
    void draw(MeshGeometry& geometry, const rt::Texture& texture, const rt::Program& plain,
              const rt::Program& withSkinTone, const rt::Matrix4& place);

    const int mWidth, mHeight; // of the picture
    std::unique_ptr<RenderableSprite> mSpriteSheetCache;
    Picture mRendered;
    double mTargetScale = 1;     // of the character in a picture that holds all of it
    int mScaledVersion = -1;     // the look that it was chosen for
    rt::Matrix4 mMeshSpace;      // from the character's own units to where it is drawn now
    bool mIsPartMissing = false; // in the last drawing of the meshes
};

} // namespace game
