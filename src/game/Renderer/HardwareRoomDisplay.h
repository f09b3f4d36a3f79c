#pragma once

#include "game/Renderer/HWColorEffects.h"
#include "game/Renderer/HWLayers.h"
#include "game/Renderer/HWStatistics.h"
#include "game/Renderer/SpriteConstants.h"
#include "runtime/events/Owner.h"
#include "runtime/gpu/Context3D.h"

#include <functional>
#include <memory>
#include <optional>
#include <span>

namespace rt {
class MouseEvent;
class Stage;
} // namespace rt

namespace game {

class ATFData;
class HWBackground;
class IHWRenderable;
class RenderableSprite;
struct HWPrograms;

// The one renderer of everything beneath the display tree: the room with its background,
// objects, overlays and foreground under the camera, and copies of interface pieces on layers
// of the screen. Owns the GPU context's programs and the camera.
class HardwareRoomDisplay : public rt::Owner {
public:
    enum RenderMode {
        RENDER_MODE_ALL,
        RENDER_MODE_MODAL,  // the screen layers only, on white
        RENDER_MODE_NOTHING // the picture stays as it is
    };
    // Overlays of the world, bottom to top.
    static constexpr int LAYER_0 = 0, LAYER_TOOL_TIPS = 1, LAYER_LOOT = 2, LAYER_MAX = 3;

    // Constant registers of the programs.
    static constexpr int VERTEX_PROGRAM_VIEW_PROJECTION_MATRIX_CONSTANT_OFFSET = 0; // set for each pass
    static constexpr int VERTEX_PROGRAM_WORLD_MATRIX_CONSTANT_OFFSET = 4;
    static constexpr int VERTEX_PROGRAM_UV_SCALE_MATRIX_CONSTANT_OFFSET = 8; // characters from a render target
    static constexpr int VERTEX_PROGRAM_SPRITE_SCALE_CONSTANT_OFFSET = 8;    // SpriteConstants
    static constexpr int PIXEL_PROGRAM_COLOR_TRANSFORM_OFFSET = 0;
    static constexpr int PIXEL_PROGRAM_UV_LIMITS_OFFSET = 1;  // left, top, right, bottom
    static constexpr int PIXEL_PROGRAM_PIXEL_BLUR_OFFSET = 1; // outline: step x, step y, unused, divisor
    static constexpr int PIXEL_PROGRAM_MISC_CONSTS_OFFSET = 2;
    static constexpr int PIXEL_PROGRAM_UV_SKINMASK_LIMITS_OFFSET = 3;
    static constexpr int PIXEL_PROGRAM_ALPHA_THRESHOLD_OFFSET = 3; // handed over, read by no program
    static constexpr int PIXEL_PROGRAM_SKIN_COLOR_TRANSFORM_OFFSET = 4;
    static constexpr int PIXEL_PROGRAM_OUTLINE_MULTIPLIER_OFFSET = 5; // band low, high, colour, alpha
    static constexpr std::array<float, 4> miscShaderConstants{-1, -0.5F, 0, 1};

    static HardwareRoomDisplay* instance(); // null before the first GPU context
    static void setInstance(std::unique_ptr<HardwareRoomDisplay> renderer);
    // Runs the action now, or as soon as there is a renderer with a context.
    static void onStage3DReady(std::function<void()> action);
    static void onStage3DReady(const rt::Owner* owner, std::function<void()> action);

    HardwareRoomDisplay();
    ~HardwareRoomDisplay() override;

    // Takes the first context, and each that replaces a lost one; raises Stage3DReady.
    void setContex3D(rt::Stage& stage, rt::Context3D& context);
    rt::Context3D* context3D() const { return mContext3D; }
    int contextNumber() const { return mContextNumber; } // grows with every context taken
    rt::Stage* stage() const { return mStage; }
    const HWPrograms& programs() const { return *mPrograms; }

    // Receives the stage's "mouseDown", "mouseUp", "mouseMove" and "click".
    void setMouseHandler(const rt::Owner* owner, std::function<void(rt::MouseEvent&)> handler);
    void setClickEnabled(bool enabled) { mClickesEnabled = enabled; }

    // --- the camera: a stage point is (world point + scroll) x scale
    double bgX() const { return mScene.x; }
    double bgY() const { return mScene.y; }
    void setBgX(double value) { mScene.x = value; }
    void setBgY(double value) { mScene.y = value; }
    double worldScale = 1;
    bool isAtMinZoom = true; // then nothing is culled
    double deviceScaleFactor = 1;

    // --- what is drawn
    void setRenderMode(RenderMode mode) { mRenderMode = mode; }
    // The world's objects for the next frames, back to front. Empty: none.
    void setObjects(std::span<IHWRenderable* const> objects) { mObjects.assign(objects.begin(), objects.end()); }
    HWLayers& ScreenObjects() { return mScreenObjects; }

    // An overlay above LAYER_MAX means layer 0.
    void addHWOverlay(IHWRenderable* object, int layer = LAYER_0) { mOverlays.addObjectToLayer(object, layer); }
    void removeHWOverlay(const IHWRenderable* object, int layer = LAYER_0);
    const HWLayers::Layer* overlayItems(int layer = LAYER_0) const; // null above LAYER_MAX
    void clearHWOverlayObjects();                                   // disposes them all

    // `startingPoint`: where the tile map's world begins in the background.
    void setBackgroundFromBitmap(const rt::Image& bitmap, rt::Point startingPoint, double scale);
    void setBackgroundFromATFData(ATFData& atf, int width, int height, rt::Point startingPoint, double scale);
    HWBackground* background() const { return mBackgournd.get(); } // null before the first
    void setPrivateRoomTile(const rt::Image* tile0, const rt::Image* tile1);
    // Over the room, `location` in background coordinates. Null: none.
    void setForeground(const ATFData* atf, rt::Point location, double scale);
    void disposeForeground();

    void setTileMapStartLocation(double x, double y) { mTileMapStartLoc = {x, y}; }
    rt::Point getTileMapStartLocation() const { return mTileMapStartLoc; }

    void render(); // one frame

    // --- for those who draw
    // Draws a texture on the unit quad.
    void drawSprite(const rt::Program& program, const rt::Texture& texture, const SpriteConstants& constants,
                    const rt::Matrix4& worldMatrix, const HWColorEffects::Color& color = HWColorEffects::none);
    // Draws a quad with its own buffers.
    void drawQuad(const rt::Program& program, const RenderableSprite& sprite, const rt::Matrix4& worldMatrix,
                  const HWColorEffects::Color& color = HWColorEffects::none);
    // The unit quad: corners (0, 0), (0, 1), (1, 0), (1, 1), two floats each.
    const rt::VertexBuffer* spriteVB() const { return mSpriteVB.get(); }
    const rt::IndexBuffer* spriteIB() const { return mSpriteIB.get(); }

    // False when an object of this size certainly lies outside the picture.
    bool isSpriteInFrustrum(const rt::Matrix4& worldMatrix, double width, double height) const;
    void restoreBlendFactorsToDefault();
    // For drawing into a render target; restoreViewMatrix goes back to the pass under way.
    void setTemporaryViewMatrix(const rt::Matrix4& view) { uploadView(view); }
    void restoreViewMatrix() { uploadView(mViewMat); }
    const rt::Matrix4& getViewMatrix() const { return mViewMat; }
    const rt::Matrix4& getProjMatrix() const { return mProjMat; }

    static inline HWStatistics stats; // like the allocator, of the whole application
    // A render target that all characters share, if they do. They make it.
    std::shared_ptr<RenderableSprite> animatedCharStage3DRenderTargetTexture;

protected:
    friend class IHWRenderable;

    virtual std::unique_ptr<HWBackground> createHWBG(rt::Point startingPoint) const;
    virtual bool showsForeground() const { return true; }

private:
    void onMouseEvent(rt::MouseEvent& event);
    void makeUnitQuad();
    void uploadView(const rt::Matrix4& view);
    void beginPass(const rt::Matrix4& view);
    void renderWorld();
    // Of a rectangle, in clip space (-1 to 1).
    rt::Rect areaOnScreen(const rt::Matrix4& worldMatrix, const rt::Rect& rect) const;
    void forget(const IHWRenderable* object);

    rt::Context3D* mContext3D = nullptr;
    int mContextNumber = 0;
    rt::Stage* mStage = nullptr;
    std::unique_ptr<HWPrograms> mPrograms;
    std::shared_ptr<rt::VertexBuffer> mSpriteVB;
    std::shared_ptr<rt::IndexBuffer> mSpriteIB;

    rt::Matrix4 mProjMat, mViewMat, mViewProjMat;
    rt::Point mScene;
    bool mFrustrumCullingEnabled = false;
    RenderMode mRenderMode = RENDER_MODE_ALL;

    bool mClickesEnabled = true;
    std::function<void(rt::MouseEvent&)> mMouseHandler;
    std::weak_ptr<const void> mMouseHandlerLife;

    HWLayers::Layer mObjects;
    HWLayers mOverlays{LAYER_MAX + 1};
    HWLayers mScreenObjects{5};
    std::unique_ptr<HWBackground> mBackgournd;
    std::unique_ptr<RenderableSprite> mForeground;
    rt::Point mForegroundLocation;
    rt::Point mTileMapStartLoc;
};

} // namespace game
