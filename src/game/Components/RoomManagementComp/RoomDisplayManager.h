#pragma once

#include "game/Components/RoomManagementComp/RoomDisplayManagerBase.h"

namespace rt {
class GestureEvent;
class MouseEvent;
class MovieClip;
} // namespace rt

namespace game {

class BaseRoomObject;
class BuildingPlacement;
class DynamicPlacementObjectDesc;
class PrivateRoomObject;
class RoomContents;

// The room view: hands each frame to the renderer and each tap to what was hit. How the player gets
// here, what stands in the room and how he builds have owners of their own.
class RoomDisplayManager : public RoomDisplayManagerBase {
public:
    static inline bool allowFrameUpdate = true; // false: the room is drawn, but nothing moves

    RoomDisplayManager();
    ~RoomDisplayManager() override;
    void init();

    void onFrame();

    // --- a building that the player places or moves
    std::shared_ptr<BaseRoomObject> objectAt(rt::Point stage) const; // what a tap there would hit
    bool isDraggingObject() const;
    void moveObject(const std::shared_ptr<PrivateRoomObject>& building);
    void onAcceptCancelPlacement(bool save);

    // Makes an object and starts loading it; it joins the room when its art is there. Null when
    // the room has no place for such an object.
    std::shared_ptr<BaseRoomObject> loadObject(const std::shared_ptr<DynamicPlacementObjectDesc>& desc,
                                               bool isFromStorage = false);

protected:
    // Whether the object that was tapped may be told.
    virtual bool currentlyMarkedClickable(const BaseRoomObject& object) const { return true; }

private:
    void leaveRoom();
    void showRoom(std::unique_ptr<RoomScene> scene);
    void showLayers();

    // --- the pointer
    void onMouse(rt::MouseEvent& event);
    void onPress(rt::Point stage);
    void onRelease(rt::Point stage);
    void onWheel(rt::MouseEvent& event);
    void onPinch(rt::GestureEvent& event);
    void onClick(rt::Point stage);
    void drag();

    std::unique_ptr<BuildingPlacement> mPlacement;
    std::unique_ptr<RoomContents> mContents;

    std::vector<IHWRenderable*> mShown;             // in this frame, back to front
    std::weak_ptr<BaseRoomObject> mCurrentlyMarked; // hit by the last tap
    bool mDragging = false;
    bool mHasPressedTooltip = false; // the last press: any one, as they are made anew while it is held
    rt::Point mPrevDragPoint;
    rt::Point mVenueStartDragPoint;
};

} // namespace game
