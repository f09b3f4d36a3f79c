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
class DepletablesManager;
class DynamicPlacementObjectDesc;
class PrivateRoomObject;
class PrivateRoomObjectEvent;
class RequestEnterPrivateRoomEvent;
class RequestEnterRoomEvent;
class RoomDataLoadedEvent;
class RoomEntry;
class SponsorMessage;
class getRoomOpenCellsEvent;

// The room view: takes the player from room to room, makes what stands in them, hands each
// frame to the renderer and each tap to what was hit.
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
    // --- entering, in this order
    bool isBuilt() const; // false while the art of the next room is on its way
    void onRequestEnterRoom(RequestEnterRoomEvent& event);
    void onRequestEnterPrivateRoom(RequestEnterPrivateRoomEvent& event);
    void requestRoom(const JoinRoomRequest& request);
    void joinRoom(const JoinRoomRequest& request);
    void enterRoom(const JoinRoomRequest& request);
    void showVenueLoadingScreen(const std::string& roomName);
    void handleLeaveRoom(const std::string& nextRoom);
    void showRoom(std::unique_ptr<RoomScene> scene);
    void showLayers();
    void onEntryFailed(const std::string& problem);
    void loadLocalPlayer();
    void onStage3DReady();

    // --- what the server says about the room, and the end of entering
    void onOpenCells(getRoomOpenCellsEvent& event);
    void processObjectsInXML();
    void onPrivateRoomObject(PrivateRoomObjectEvent& event);
    void onRoomDataLoaded();
    void onItemsLoaded(const std::vector<std::string>& missing);
    void onObjectLoaded(const std::shared_ptr<BaseRoomObject>& object);

    // --- the pointer
    void onMouse(rt::MouseEvent& event);
    void onPress(rt::Point stage);
    void onRelease(rt::Point stage);
    void onWheel(rt::MouseEvent& event);
    void onPinch(rt::GestureEvent& event);
    void onClick(rt::Point stage);
    void drag();

    void sendEngagementMetrics(const char* action, const std::string& otherRoom) const;

    std::unique_ptr<RoomEntry> mEntry; // the last one, also when it is complete; null before the first
    std::string mPrevRoom;
    std::unique_ptr<DepletablesManager> mDepletables;
    std::unique_ptr<BuildingPlacement> mPlacement;
    std::unique_ptr<SponsorMessage> mSponsorMessage;
    std::shared_ptr<rt::MovieClip> mVenueLoadingSymbol;
    bool mReloadLocalPlayer = false; // its GPU data is gone

    std::vector<IHWRenderable*> mShown;             // in this frame, back to front
    std::weak_ptr<BaseRoomObject> mCurrentlyMarked; // hit by the last tap
    bool mDragging = false;
    rt::Point mPrevDragPoint;
    rt::Point mVenueStartDragPoint;
};

} // namespace game
