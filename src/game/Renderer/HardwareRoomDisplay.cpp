/*
 * Holds the application's one renderer, connects it to the stage and the GPU context, and manages
 * overlays, background and foreground. setInstance has to come before setContex3D, whose closing
 * Stage3DReady event runs the actions that onStage3DReady has put off. Mouse events of the stage
 * pass through to a single handler. Overlays are bare pointers, whereas background and foreground
 * are owned and replaced whole.
 */
#include "game/Renderer/HardwareRoomDisplay.h"

#include "game/Renderer/ATFData.h"
#include "game/Renderer/HWBackground.h"
#include "game/Renderer/HWPrograms.h"
#include "game/Renderer/RenderableSprite.h"
#include "game/Renderer/Stage3DReady.h"
#include "game/utils/EnableFeatures.h"
#include "game/utils/GlobalEvents.h"
#include "game/utils/SessionEnd.h"
#include "runtime/display/Stage.h"
#include "runtime/loop/Log.h"

#include <algorithm>
#include <utility>

namespace game {

using rt::Matrix4;
using rt::MouseEvent;

namespace {

// Never deleted at the end: much that it draws ends with it.
HardwareRoomDisplay* current = nullptr;

} // namespace

HardwareRoomDisplay* HardwareRoomDisplay::instance() { return current; }

void HardwareRoomDisplay::setInstance(std::unique_ptr<HardwareRoomDisplay> renderer)
{
    // The exchange happens before the delete, so code reached from the old renderer's destructor
    // finds the new one, or null, through instance().
    delete std::exchange(current, renderer.release());
    // The call at the session's end passes null and therefore registers no further one.
    if (current) atSessionEnd([] { setInstance(nullptr); });
}

void HardwareRoomDisplay::onStage3DReady(const rt::Owner* owner, std::function<void()> action)
{
    if (current) return action();
    // The listener must know its id to remove itself, but the id exists only after listen returns.
    // Sharing it lets the lambda read it later.
    auto id = std::make_shared<rt::ListenerId>();
    *id = GlobalEvents::listen(Stage3DReady::STAGE_3D_READY, owner, [id, action = std::move(action)](rt::Event&) {
        // Without a renderer the listener stays and waits for the next event.
        if (!current) return;
        const auto run = action; // goes with the listener
        // Removed before the action runs, so another Stage3DReady can't run it a second time.
        GlobalEvents::unlisten(*id);
        run();
    });
}

void HardwareRoomDisplay::onStage3DReady(std::function<void()> action)
{
    // Static, so it lives to the program's end: an owner for actions that belong to no object.
    static const struct : rt::Owner {
    } application;
    onStage3DReady(&application, std::move(action));
}

HardwareRoomDisplay::HardwareRoomDisplay() = default;
HardwareRoomDisplay::~HardwareRoomDisplay() = default;

void HardwareRoomDisplay::setContex3D(rt::Stage& stage, rt::Context3D& context)
{
    for (const char* type : {MouseEvent::MOUSE_DOWN, MouseEvent::MOUSE_UP, MouseEvent::MOUSE_MOVE, MouseEvent::CLICK})
        stage.addEventListener(type, this, &HardwareRoomDisplay::onMouseEvent);
    mStage = &stage;
    mContext3D = &context;
    ++mContextNumber;
    rt::log("Display Driver:" + context.driverInfo());
    context.enableErrorChecking = false;
    restoreBlendFactorsToDefault();
    mPrograms = std::make_unique<HWPrograms>(context);

    const double width = stage.stageWidth(), height = stage.stageHeight();
    context.configureBackBuffer(static_cast<int>(width), static_cast<int>(height));
    rt::log("use buffer:" + std::to_string(static_cast<int>(width)) + "," + std::to_string(static_cast<int>(height)));
    // From stage pixels to clip space, with y turned over: on a stage 800 wide, x of 0, 400 and
    // 800 gives -1, 0 and 1, while y of 0 gives 1, the top.
    mProjMat = Matrix4::scaling(2 / width, -2 / height).then(Matrix4::translation(-1, 1));
    // Has to precede the event below, or overlays that its listeners add would be dropped again.
    mOverlays.clear();
    makeUnitQuad();
    // Comes last because listeners may use the context, the programs and the unit quad at once.
    GlobalEvents::dispatchEvent(Stage3DReady());
}

void HardwareRoomDisplay::makeUnitQuad()
{
    mSpriteVB = mContext3D->createVertexBuffer(4, 2);
    mSpriteVB->upload(std::array{0.0F, 0.0F, 0.0F, 1.0F, 1.0F, 0.0F, 1.0F, 1.0F});
    mSpriteIB = mContext3D->createIndexBuffer(6);
    // Two triangles that share the diagonal between corners 1 and 2.
    mSpriteIB->upload(std::array<std::uint16_t, 6>{0, 1, 2, 2, 1, 3});
}

void HardwareRoomDisplay::forget(const IHWRenderable* object)
{
    // Covers all three lists of bare pointers; with no layer named, removal reaches every layer.
    std::erase(mObjects, object);
    mOverlays.removeObjectFromLayer(object);
    mScreenObjects.removeObjectFromLayer(object);
}

void HardwareRoomDisplay::setMouseHandler(const rt::Owner* owner, std::function<void(MouseEvent&)> handler)
{
    // Held weakly: once the owner is gone, onMouseEvent no longer calls the handler, though it is
    // still stored.
    mMouseHandlerLife = owner->life();
    mMouseHandler = std::move(handler);
}

void HardwareRoomDisplay::onMouseEvent(MouseEvent& event)
{
    if (!mClickesEnabled || !mMouseHandler || mMouseHandlerLife.expired()) return;
    const auto handler = mMouseHandler; // it may set another
    handler(event);
}

void HardwareRoomDisplay::removeHWOverlay(const IHWRenderable* object, int layer)
{
    // A number above LAYER_MAX becomes 0, as it does when adding; a negative one reaches every
    // layer.
    mOverlays.removeObjectFromLayer(object, layer > LAYER_MAX ? LAYER_0 : layer);
}

const HWLayers::Layer* HardwareRoomDisplay::overlayItems(int layer) const
{
    return layer > LAYER_MAX ? nullptr : &mOverlays.objects(layer);
}

void HardwareRoomDisplay::clearHWOverlayObjects()
{
    for (int layer = 0; layer <= LAYER_MAX; ++layer) {
        while (!mOverlays.objects(layer).empty()) {
            IHWRenderable* object = mOverlays.objects(layer).back();
            // Taken out before dispose, which may itself remove overlays, as HWToolTip's does. The
            // loop thus moves on even when dispose leaves the list alone.
            mOverlays.removeObjectFromLayer(object, layer);
            object->dispose();
        }
    }
}

void HardwareRoomDisplay::setBackgroundFromBitmap(const rt::Image& bitmap, rt::Point startingPoint, double scale)
{
    // Destroys the old background before the new one is made, so the two don't exist side by side.
    mBackgournd.reset();
    mBackgournd = createHWBG(startingPoint);
    mBackgournd->generateStage3DTextureFromBitmap(bitmap, scale);
}

void HardwareRoomDisplay::setBackgroundFromATFData(ATFData& atf, int width, int height, rt::Point startingPoint,
                                                   double scale)
{
    mBackgournd.reset();
    mBackgournd = createHWBG(startingPoint);
    mBackgournd->generateStage3DTextureFromATFData(atf, width, height, scale);
}

std::unique_ptr<HWBackground> HardwareRoomDisplay::createHWBG(rt::Point startingPoint) const
{
    return std::make_unique<HWBackground>(startingPoint);
}

void HardwareRoomDisplay::setPrivateRoomTile(const rt::Image* tile0, const rt::Image* tile1)
{
    // Needs a background already set, as the pointer isn't checked.
    mBackgournd->setPrivateRoomTile(tile0, tile1);
}

void HardwareRoomDisplay::setForeground(const ATFData* atf, rt::Point location, double scale)
{
    disposeForeground();
    if (!atf) return;
    auto foreground = std::make_unique<RenderableSprite>();
    foreground->InitWithATFData(*atf, atf->width(), atf->height(), 0, 0, false, "foreground", scale);
    // Stored only after it has been initialised, so mForeground holds either nothing or a sprite
    // that was given its data.
    mForeground = std::move(foreground);
    mForegroundLocation = location;
}

void HardwareRoomDisplay::disposeForeground() { mForeground.reset(); }

} // namespace game
