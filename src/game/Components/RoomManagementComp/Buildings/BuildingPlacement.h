#pragma once

#include "runtime/display/Geometry.h"
#include "runtime/events/Owner.h"

#include <memory>
#include <string>

namespace game {

class BaseRoomObject;
class PrivateRoomObject;
class PrivateRoomObjectData;
class RequestPlacePrivateRoomObjectEvent;
class RoomDisplayManager;

// The player puts buildings into the safehouse, and moves those that stand there. The building
// follows taps and the finger until he accepts a place or gives up.
class BuildingPlacement : public rt::Owner {
public:
    explicit BuildingPlacement(RoomDisplayManager& room) : mRoom(room) {}
    void init();

    const std::shared_ptr<PrivateRoomObject>& building() const { return mCurrentlyDragObject; } // null: none
    bool isUnderWay() const { return mCurrentlyDragObject || !mAwaitedItem.empty(); }

    // A building whose art has come: true when it is the one to be placed.
    bool takeLoaded(const std::shared_ptr<BaseRoomObject>& object);
    void startMoving(std::shared_ptr<PrivateRoomObject> building);
    void accept();
    void cancel(); // a moved one goes back, a new one is gone

    // The pointer, in points of the stage.
    void press(rt::Point stage);
    void drag(rt::Point stage);
    bool isDragging() const { return mDraggingObject; } // the building, not the room
    void release(rt::Point stage);

    void checkDragedItemPlacement(); // shows whether it can stand here

private:
    void onRequest(RequestPlacePrivateRoomObjectEvent& event);
    void moveTo(rt::Point stage);
    bool canStandHere() const;
    bool place(PrivateRoomObject& building); // false when it is given up instead
    std::string positionText() const;

    RoomDisplayManager& mRoom;
    std::shared_ptr<PrivateRoomObject> mCurrentlyDragObject;
    std::string mAwaitedItem; // its building is being loaded
    bool mDraggingObject = false;
    double mStartDragTime = 0; // milliseconds
    rt::Point mCachedDragPosition;
};

} // namespace game
