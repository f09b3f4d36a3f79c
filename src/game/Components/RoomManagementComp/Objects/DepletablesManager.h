#pragma once

#include "game/Components/RoomManagementComp/Objects/CollisionMap.h"
#include "runtime/data/Json.h"
#include "runtime/events/Owner.h"

#include <memory>
#include <string>
#include <vector>

namespace game {

class DepletableCreateOrderEvent;
class DynamicPlacementObjectDesc;
class InteractiveObjectDesc;
class PrivateRoomObjectEvent;
class RoomDisplayManager;
namespace rooms {
class InteractiveObjectEvent;
}

// Lets things grow in a room as the server orders: finds them free places, and tells the server
// where they are. Those that it knows already come back with the room.
class DepletablesManager : public rt::Owner {
public:
    explicit DepletablesManager(RoomDisplayManager& room) : mRoom(room) {}
    void init();
    void newRoom(int width, int length) { mCollisionMap = std::make_unique<CollisionMap>(width, length); }
    void notifyInteractiveObjectCreation(const DynamicPlacementObjectDesc& desc); // stands in the way

private:
    struct Growth; // one order

    void onLeaveRoom() { mCollisionMap.reset(); }
    void onBuilding(PrivateRoomObjectEvent& event);
    void onKnownObject(rooms::InteractiveObjectEvent& event);
    void onOrder(DepletableCreateOrderEvent& event);

    void grow(const std::string& createType, int count, Growth& growth);
    void growKind(const std::string& createType, const InteractiveObjectDesc& kind, int count, Growth& growth);
    std::shared_ptr<InteractiveObjectDesc> place(const InteractiveObjectDesc& kind, const std::string& id, int x, int y,
                                                 const std::string& dir);
    void occupy(const std::string& visualType, const std::string& dir, int x, int y);

    RoomDisplayManager& mRoom;
    std::unique_ptr<CollisionMap> mCollisionMap; // null between rooms: late news of the last one are ignored
    int mCurrentCreationIndex = 0;
};

} // namespace game
