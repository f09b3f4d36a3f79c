#pragma once

#include "game/Backend/Rooms/Data/VisualExtraData.h"
#include "runtime/display/Geometry.h"
#include "runtime/events/Owner.h"

#include <memory>
#include <optional>
#include <string>

namespace game {

class BaseRoomObject;
class BuildingMenu;
class PrivateRoomObject;
class PrivateRoomObjectDesc;
class RequestPlacePrivateRoomObjectEvent;
class RoomDisplayManager;

// The player puts buildings into the safehouse, and moves those that stand there. The building
// follows taps and the finger until he accepts a place or gives up.
class BuildingPlacement : public rt::Owner {
public:
    explicit BuildingPlacement(RoomDisplayManager& room);
    ~BuildingPlacement() override;
    void init();

    const std::shared_ptr<PrivateRoomObject>& building() const { return mCurrentlyDragObject; } // null: none
    bool isUnderWay() const { return mCurrentlyDragObject || mAwaited; }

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
    void tap(rt::Point stage); // sets the building there

private:
    void onRequest(RequestPlacePrivateRoomObjectEvent& event);
    void begin(std::shared_ptr<PrivateRoomObject> building);
    void moveTo(rt::Point stage);
    void setDown(rt::Point stage);
    void updateBuildings() const;
    void rotate();
    void showBuildingMenu();
    void checkDragedItemPlacement(); // shows whether it can stand here
    bool canStandHere() const;
    bool place(PrivateRoomObject& building); // false: it can't be had
    bool buy(PrivateRoomObject& building, const std::string& position);
    bool takeFromStorage(PrivateRoomObject& building, const std::string& position);

    RoomDisplayManager& mRoom;
    std::shared_ptr<PrivateRoomObject> mCurrentlyDragObject;
    std::shared_ptr<PrivateRoomObjectDesc> mAwaited;           // its building is being loaded
    std::optional<VisualExtraData> mPreChangesVisualExtraData; // where a moved building stood
    std::unique_ptr<BuildingMenu> mMenu;
    bool mDraggingObject = false;
    double mStartDragTime = 0; // milliseconds
    rt::Point mCachedDragPosition;
};

} // namespace game
