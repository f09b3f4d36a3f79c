/*
 * Runs the room view: RoomTravel reports that a room is to be left or shown, and this code takes
 * down or sets up the scene, the objects, the gloom and the camera in a fixed order. Each frame
 * gathers what is to be drawn into mShown and gives it to the renderer. The pointer goes through
 * press, release and click, which share mDragging and the point of the press, while a drag itself
 * is followed once a frame. A tap is offered to tooltips first, then to a building being placed,
 * then to the room's objects and floor.
 */
#include "game/Components/RoomManagementComp/RoomDisplayManager.h"

#include "game/Backend/Rooms/Data/RoomData.h"
#include "game/Backend/Rooms/Events/RoomEvent.h"
#include "game/Components/RoomManagementComp/Buildings/BuildingPlacement.h"
#include "game/Components/RoomManagementComp/Buildings/PrivateRoomObject.h"
#include "game/Components/RoomManagementComp/Events/BackgroundClickEvent.h"
#include "game/Components/RoomManagementComp/Fog/GloomCell.h"
#include "game/Components/RoomManagementComp/Fog/GloomManager.h"
#include "game/Components/RoomManagementComp/Objects/BaseRoomObject.h"
#include "game/Components/RoomManagementComp/Objects/RoomContents.h"
#include "game/Events/FocusOnObjectEvent.h"
#include "game/Helpers/TutorialHelper.h"
#include "game/Renderer/HWToolTip.h"
#include "game/Renderer/HardwareRoomDisplay.h"
#include "game/Renderer/TileBasedRoomDisplay/TileMap.h"
#include "game/UIUtilities/ModalDialogs/ModalDialogsManager.h"
#include "game/utils/GlobalEvents.h"
#include "runtime/display/MovieClip.h"
#include "runtime/display/Stage.h"

#include <cmath>
#include <ranges>

namespace game {
namespace {

constexpr double CLICK_TOLERANCE = 30; // pixels; a pointer that moved further has panned

// Tooltips lie over everything else in the room and take taps themselves, within a layer the topmost
// first. Loot and arrows that can't be tapped leave the tap to what lies under them.
bool isOnTooltip(rt::Point stage, bool handleClick)
{
    using Display = HardwareRoomDisplay;
    for (int layer = Display::LAYER_0; layer <= Display::LAYER_LOOT; ++layer)
        for (IHWRenderable* item : HWLayers::Layer(*Display::instance()->overlayItems(layer)) | std::views::reverse)
            if (auto* tooltip = dynamic_cast<HWToolTip*>(item))
                if ((layer == Display::LAYER_TOOL_TIPS || tooltip->takesClicks()) &&
                    tooltip->hitTestPixelPerfect(stage.x, stage.y, handleClick))
                    return true;
    return false;
}

} // namespace

// RoomContents gets a reference to the placement, so mPlacement has to be declared above
// mContents: members are built in the order of their declaration.
RoomDisplayManager::RoomDisplayManager()
    : mPlacement(std::make_unique<BuildingPlacement>(*this)),
      mContents(std::make_unique<RoomContents>(*this, *mPlacement))
{
}

// Stands here because the unique_ptr members need the full types, which the header only declares.
RoomDisplayManager::~RoomDisplayManager() = default;

void RoomDisplayManager::init()
{
    mContents->init(); // fills the room before the player's way in looks whether all is there
    mPlacement->init();
    GlobalEvents::addEventListener("enterFrame", this, &RoomDisplayManager::onFrame);
    GlobalEvents::listen(FocusOnObjectEvent::FOCUS_ON_OBJECT, this, [this](rt::Event& event) {
        focusOnRoomEntity(static_cast<FocusOnObjectEvent&>(event).objectId);
    });
    mTravel.init({[this] { leaveRoom(); }, [this](std::unique_ptr<RoomScene> scene) { showRoom(std::move(scene)); },
                  [this](const std::string& id) {
                      // An id that isn't in the room counts as not loaded yet.
                      const Object object = getRoomObject(id);
                      return object && object->isLoaded();
                  }});

    // The pointer is hooked up only when there is a renderer to take the handlers from; until then
    // onFrame() returns early as well.
    HardwareRoomDisplay::onStage3DReady(this, [this] {
        HardwareRoomDisplay& renderer = *HardwareRoomDisplay::instance();
        renderer.setMouseHandler(this, [this](rt::MouseEvent& event) { onMouse(event); });
        renderer.stage()->addEventListener(rt::MouseEvent::MOUSE_WHEEL, this, &RoomDisplayManager::onWheel);
        renderer.stage()->addEventListener(rt::GestureEvent::GESTURE_ZOOM, this, &RoomDisplayManager::onPinch);
    });
}

// --- from room to room

void RoomDisplayManager::leaveRoom()
{
    // The placement is given up while the objects are still there, and the contents are closed
    // before clear() ends the objects.
    mPlacement->cancel();
    mContents->leave();
    mObjects.clear();
    mCurrentlyMarked.reset();
    HardwareRoomDisplay::instance()->clearHWOverlayObjects();
}

void RoomDisplayManager::showRoom(std::unique_ptr<RoomScene> scene)
{
    // Comes first, as showLayers() and the lines after it read the new scene.
    mScene = std::move(scene);
    showLayers();
    mCamera.setRoom(mScene->cameraBounds, mScene->size);
    // RoomObjects asks the tile map where an object goes, so it must have the new one before the
    // contents start to load anything.
    mObjects.newRoom(mScene->tileMap, mScene->objectsLayer);
    mGloomManager->newRoom(*currentRoomData(), tileMap()->width(), tileMap()->length());
    mContents->newRoom();
    centerDisplay();
    GlobalEvents::dispatchEvent(RoomEvent(RoomEvent::ROOM_BACKGROUND_LOADED, currentRoomData()));
    // Passes skipTutorial, or the scale would stay as it was while the tutorial runs.
    setWorldScale(1, {}, true);
    showStart();
    mCamera.updateBackgroundMCPosByHW();
}

void RoomDisplayManager::showLayers()
{
    // These layers outlive a room, so what the last one put in them goes first. They are then
    // stacked from the bottom up: clip, objects, top layer, indicators.
    for (const auto& layer : {mBackground, mRoomTopLayer, mIndicatorsLayer}) layer->removeChildren();
    for (const auto& layer : {mScene->clip, mScene->objectsLayer, mRoomTopLayer, mIndicatorsLayer})
        mBackground->addChild(layer);
    mRoomTopLayer->setPosition(mScene->start.x, mScene->start.y);
    mIndicatorsLayer->setPosition(mScene->start.x, mScene->start.y);
}

std::shared_ptr<BaseRoomObject> RoomDisplayManager::loadObject(const std::shared_ptr<DynamicPlacementObjectDesc>& desc,
                                                               bool isFromStorage)
{
    return mContents->load(desc, isFromStorage);
}

// --- a building that the player places or moves

bool RoomDisplayManager::isDraggingObject() const { return mPlacement->isUnderWay(); }

void RoomDisplayManager::moveObject(const std::shared_ptr<PrivateRoomObject>& building)
{
    mPlacement->startMoving(building);
}

void RoomDisplayManager::onAcceptCancelPlacement(bool save)
{
    if (save)
        mPlacement->accept();
    else
        mPlacement->cancel();
}

// --- frames

void RoomDisplayManager::onFrame()
{
    HardwareRoomDisplay* renderer = HardwareRoomDisplay::instance();
    if (!mBackground->stage() || !renderer) return;
    if (mDragging) drag();
    // The list holds bare pointers, so it is made anew for each frame. While a room isn't built it
    // stays empty, and the renderer gets nothing of the last one.
    mShown.clear();
    if (mTravel.isBuilt()) {
        // First in the list means furthest back: the gloom lies behind the objects.
        mGloomManager->addTo(mShown);
        const auto objects = mObjects.inOrder(*mScene->display, mPlacement->building());
        mShown.insert(mShown.end(), objects.begin(), objects.end());
    }
    renderer->setObjects(mShown);
    renderer->render();
}

// --- the pointer

void RoomDisplayManager::onWheel(rt::MouseEvent& event)
{
    // The wheel multiplies: a delta of 2 makes the scale 1.1 times what it was, -2 makes it 0.9
    // times. A pinch adds instead: scaleX 1.05 raises it by 0.05.
    if (mTravel.isBuilt() && !ModalDialogsManager::isModalActive())
        setWorldScale(HardwareRoomDisplay::instance()->worldScale * (1 + event.delta / 20),
                      {event.stageX, event.stageY});
}

void RoomDisplayManager::onPinch(rt::GestureEvent& event)
{
    if (mTravel.isBuilt() && !ModalDialogsManager::isModalActive())
        setWorldScale(HardwareRoomDisplay::instance()->worldScale + event.scaleX - 1, {event.stageX, event.stageY});
}

void RoomDisplayManager::onMouse(rt::MouseEvent& event)
{
    const rt::Point stage{event.stageX, event.stageY};
    const auto* target = dynamic_cast<const rt::DisplayObject*>(event.target());
    const bool isOnRoom = target == mBackground->stage() || mBackground->contains(target);
    if (!mTravel.isBuilt() || ModalDialogsManager::isModalActive()) {
        // Otherwise drag() would go on following the pointer behind the dialog.
        mDragging = false;
        return;
    }
    if (event.type() == rt::MouseEvent::MOUSE_DOWN && isOnRoom) onPress(stage);
    // Counts wherever the pointer is, unlike the other two, so that a drag that began on the room
    // also ends over something else.
    if (event.type() == rt::MouseEvent::MOUSE_UP) onRelease(stage);
    if (event.type() == rt::MouseEvent::CLICK && isOnRoom) onClick(stage);
}

void RoomDisplayManager::onPress(rt::Point stage)
{
    // Kept even when no drag may start, as onClick() measures from it.
    mVenueStartDragPoint = stage;
    mHasPressedTooltip = isOnTooltip(stage, false);
    if (!TutorialHelper::isTutorialComplete() || mHasPressedTooltip) return;
    mDragging = true;
    mPrevDragPoint = stage;
    mPlacement->press(stage);
}

void RoomDisplayManager::onRelease(rt::Point stage)
{
    // mDragging is cleared only after this, as it tells whether the placement has heard of the
    // press.
    if (mDragging) mPlacement->release(stage);
    mCamera.updateBackgroundMCPosByHW();
    mDragging = false;
}

void RoomDisplayManager::drag()
{
    const rt::Stage& stage = *mBackground->stage();
    const rt::Point pointer = stage.pointer();
    // A pointer that leaves the stage ends the drag. The edges still belong to it: on a stage 800
    // wide, 800 goes on and 801 ends it. The placement is then released at the last point inside.
    mDragging = pointer.x >= 0 && pointer.y >= 0 && pointer.x <= stage.stageWidth() && pointer.y <= stage.stageHeight();
    if (!mDragging) return mPlacement->release(mPrevDragPoint);
    // The camera moves by the way since the last frame: from 100 to 112 it pans by 12.
    if (mPlacement->isDragging())
        mPlacement->drag(pointer);
    else
        mCamera.pan(pointer.x - mPrevDragPoint.x, pointer.y - mPrevDragPoint.y);
    mPrevDragPoint = pointer;
}

std::shared_ptr<BaseRoomObject> RoomDisplayManager::objectAt(rt::Point stage) const
{
    const auto& objects = mScene->objectsLayer->children();
    // From the last child to the first, as later ones are drawn on top. The fast test spares most
    // objects the one by pixels.
    for (auto child = objects.rbegin(); child != objects.rend(); ++child) {
        const auto object = std::dynamic_pointer_cast<BaseRoomObject>(*child);
        if (object && object->canBeHit() && object->hitTestFast(stage.x, stage.y) &&
            object->hitTestPixelPerfect(stage.x, stage.y))
            return object;
    }
    return nullptr;
}

void RoomDisplayManager::onClick(rt::Point stage)
{
    // Each axis is measured by itself: 25 across and 25 down is still a tap, 31 across alone is a
    // pan.
    const bool isPan = std::abs(stage.x - mVenueStartDragPoint.x) > CLICK_TOLERANCE ||
                       std::abs(stage.y - mVenueStartDragPoint.y) > CLICK_TOLERANCE;
    // A tooltip may have come up under the pointer, or gone, since the press: then it wasn't meant.
    const bool isForTooltip = mHasPressedTooltip && !isPan;
    if (isOnTooltip(stage, isForTooltip) || mHasPressedTooltip) return;
    // Before the check for a pan, so that the placement hears of a click after a long move too.
    if (isDraggingObject()) return mPlacement->tap(stage);
    if (isPan) return;

    const std::shared_ptr<BaseRoomObject> hit = objectAt(stage);
    // A mark on an object that is gone no longer locks and counts as none.
    if (!hit || mCurrentlyMarked.lock()) BaseRoomObject::cleanUpOverlayDisplay();
    if (!hit) BaseRoomObject::changeActiveObject();
    if (hit) mGloomManager->hideHints();
    mCurrentlyMarked = hit;
    if (hit && currentlyMarkedClickable(*hit)) {
        BaseRoomObject::cleanUpOverlayDisplay();
        hit->onMouse(rt::MouseEvent::CLICK);
    }

    const rt::Point tile = tileAt(stage);
    if (!hit) mGloomManager->processClick(tile);
    // Checked after processClick(), so it goes by the gloom as that call left it. No event is sent
    // for a tile that is still covered.
    if (mGloomManager->isTileUnderGloom(tile.x, tile.y)) return;
    const char* clickType = !hit              ? BackgroundClickEvent::CLICK_WALKABLE_TILE
                            : inPrivateRoom() ? BackgroundClickEvent::CLICK_PRIVATE_ROOM_OBJECT
                                              : BackgroundClickEvent::CLICK_INTERACTIVE_OBJECT;
    GlobalEvents::dispatchEvent(BackgroundClickEvent(clickType, stage.x, stage.y));
}

} // namespace game
