/*
 * Keeps the room's characters in a table by id and updates them on each frame between ROOM_LOADED
 * and LEAVE_ROOM. A new character is initialised, put on the objects layer, placed on its tile and
 * set to rest before it enters the table. Leaving the room empties the table again.
 */
#include "game/Components/NPCManagerComponent/NPCManager.h"

#include "game/Application/AppKernel.h"
#include "game/Backend/Rooms/Data/InteractiveObjectDesc.h"
#include "game/Backend/Rooms/Data/RoomData.h"
#include "game/Backend/Rooms/Events/RoomEvent.h"
#include "game/Components/AvatarMovementComp/AvatarMovementManager.h"
#include "game/Components/NPCManagerComponent/NPCStates.h"
#include "game/Components/RoomManagementComp/Objects/BaseNPCObject.h"
#include "game/Components/RoomManagementComp/RoomDisplayManager.h"
#include "game/UIUtilities/TimeManager.h"
#include "game/utils/GlobalEvents.h"
#include "runtime/Runtime.h"

#include <pugixml.hpp>

#include <cmath>

namespace game {

void NPCManager::init()
{
    GlobalEvents::addEventListener(RoomEvent::ROOM_LOADED, this, &NPCManager::onRoomLoaded);
    GlobalEvents::addEventListener(RoomEvent::LEAVE_ROOM, this, &NPCManager::onLeaveRoom);
}

void NPCManager::onRoomLoaded() { GlobalEvents::addEventListener("enterFrame", this, &NPCManager::onEnterFrame); }

void NPCManager::onLeaveRoom()
{
    // Updates stop before the table is emptied. Each removal erases the first entry, so the loop
    // ends.
    GlobalEvents::removeEventListener("enterFrame", this, &NPCManager::onEnterFrame);
    while (!mNPCHash.empty()) removeNPCObject(mNPCHash.begin()->second);
}

void NPCManager::onEnterFrame()
{
    // The copy also shares ownership, so a character removed during its own update lives until the
    // loop is done.
    const auto all = mNPCHash; // somebody may leave
    for (const auto& [id, npc] : all) npc->update(TimeManager::ellapsedTime());
}

void NPCManager::add(const std::shared_ptr<BaseNPCObject>& npc, rt::Point tile)
{
    RoomDisplayManager& room = *AppKernel::room();
    npc->init(std::make_shared<InteractiveObjectDesc>(RoomDisplayManager::currentRoom(), pugi::xml_node()), nullptr);
    room.addObjectToObjectsLayer(npc);
    npc->setPositionByTilePoint(tile);
    npc->setNewState(std::make_shared<RestingNPCState>());
    mNPCHash[npc->id()] = npc;
}

void NPCManager::removeNPCObject(const std::shared_ptr<BaseNPCObject>& given)
{
    const std::shared_ptr<BaseNPCObject> npc = given; // it may be the table's own
    // A second removal of the same id finds nothing to erase and leaves the room alone.
    if (mNPCHash.erase(npc->id()) > 0) AppKernel::room()->removeObject(npc);
}

rt::Point NPCManager::tileNearEntrance()
{
    constexpr int DRAWS = 4;
    constexpr double FARTHEST = 4;
    // Truncation goes towards zero: a draw of 0.9 gives 3.2 and so 3, while 0.4 gives -0.8 and so
    // 0.
    const auto offset = [] { return std::trunc((rt::runtime().randomNumber() * 2 - 1) * FARTHEST); };
    const rt::Point entrance = AppKernel::room()->currentRoomData()->avatarStartPosTile();
    rt::Point tile = entrance;
    // Draws again while the result is the entrance itself; after the fourth draw the entrance is
    // accepted.
    for (int i = 0; i < DRAWS && tile == entrance; ++i)
        tile = AvatarMovementManager::findClosestStartPoint({entrance.x + offset(), entrance.y + offset()});
    return tile;
}

} // namespace game
