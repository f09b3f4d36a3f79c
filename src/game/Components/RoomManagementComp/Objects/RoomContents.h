#pragma once

#include "game/Components/RoomManagementComp/Objects/DepletablesManager.h"

namespace game {

class BaseRoomObject;
class BuildingPlacement;
class PrivateRoomObjectEvent;
class getRoomOpenCellsEvent;

// Makes what stands in a room: the player's character, what the room's definition has, and what
// the server tells of.
class RoomContents : public rt::Owner {
public:
    RoomContents(RoomDisplayManager& room, BuildingPlacement& placement);
    void init();

    void newRoom(); // its scene is there
    void leave() { mIsOpen = false; }

    // Makes an object and starts loading it; it joins the room when its art is there. Null when
    // the room has no place for such an object.
    std::shared_ptr<BaseRoomObject> load(const std::shared_ptr<DynamicPlacementObjectDesc>& desc, bool isFromStorage);

private:
    void onOpenCells(getRoomOpenCellsEvent& event);
    void onPrivateRoomObject(PrivateRoomObjectEvent& event);
    void processObjectsInXML();
    void loadFoundBuilding(const InteractiveObjectDesc& desc);
    void onObjectLoaded(const std::shared_ptr<BaseRoomObject>& object);
    void loadLocalPlayer();

    RoomDisplayManager& mRoom;
    BuildingPlacement& mPlacement;
    DepletablesManager mDepletables;
    bool mIsOpen = false;            // false between rooms: late news of the last one are ignored
    bool mIsDefinitionDone = false;  // its objects are made once
    bool mReloadLocalPlayer = false; // its GPU data is gone
};

} // namespace game
