// What the server answers about rooms, taken apart into events.
#include "content/Rooms.h"
#include "game/Backend/Authentication/AuthenticationManager.h"
#include "game/Backend/Core.h"
#include "game/Backend/ItemsStorage/PrivateRoomItemsStorage.h"
#include "game/Backend/Rooms/Data/InteractiveObjectDesc.h"
#include "game/Backend/Rooms/Data/RoomData.h"
#include "game/Backend/Rooms/Events/DepletableCreateOrderEvent.h"
#include "game/Backend/Rooms/Events/InteractiveObjectEvent.h"
#include "game/Backend/Rooms/Events/PrivateRoomObjectEvent.h"
#include "game/Backend/Rooms/Events/RoomDataLoadedEvent.h"
#include "game/Backend/Rooms/Events/getRoomOpenCellsEvent.h"
#include "game/Backend/Rooms/PHP/getRoomDataMessage.h"
#include "game/Backend/Rooms/PHP/getRoomObjectMessage.h"
#include "game/Backend/Rooms/RoomsManager.h"
#include "runtime/data/Text.h"

namespace game {

// Passes on the answer to the latest room request only. The parts go out in a fixed order and
// RoomDataLoadedEvent comes last, so its listeners can count on the other events having been sent.
void RoomsManager::handle_getRoomData(const getRoomDataMessage& reply)
{
    const JoinRoomRequest answered(reply.username(), reply.roomName());
    // Taken off before the check below, because an answer for a room already left has arrived all
    // the same. If its entry stayed, requestAllRoomData would go on waiting for it and send no new
    // request for that room.
    if (!mAwaitedRooms.empty()) mAwaitedRooms.pop_front();
    // After forgetRoomRequest() the optional is empty and differs from any answer, so the reply is
    // dropped then too.
    if (mLastRoomRequest != answered) return; // the player has gone on to another room meanwhile
    if (const auto cells = reply.roomOpenCells()) handle_getRoomOpenCells(*cells);
    if (const auto objects = reply.ioMessage()) handle_getInteractiveObjects(*objects);
    if (const auto buildings = reply.privateRoomMessage()) {
        if (buildings->isOk()) { // these are all there are: what else was placed or put away has been refused
            // Both have to be emptied before the buildings are handled: the map is to hold just
            // what this reply lists, and keep() would turn down own buildings still noted in
            // mPutAway.
            mPrivateRoomObjects[answered.username()].clear();
            mPutAway.clear();
        }
        handle_getPrivateRoomObjects(*buildings);
    }
    if (const auto order = reply.depletableCreateOrder()) handle_getDepletableCreateOrder(*order);
    dispatchEvent(RoomDataLoadedEvent(reply.username(), reply.roomName()));
}

// Answers no room request, so mAwaitedRooms and mLastRoomRequest are left alone. The buildings are
// added to those already known instead of replacing them, and neither the open cells nor the end
// of the data are announced.
void RoomsManager::handle_loadSafehouse(const getRoomDataMessage& reply)
{
    if (const auto cells = reply.roomOpenCells()) keepOwnOpenCells(reply.roomName(), cells->dataObject());
    if (const auto buildings = reply.privateRoomMessage()) handle_getPrivateRoomObjects(*buildings);
}

void RoomsManager::handle_getRoomOpenCells(const getRoomOpenCellsMessage& reply)
{
    const rt::Json& data = reply.dataObject();
    // The reply names no room, so the name comes from the last request. Without one the cells are
    // announced but not kept.
    if (mLastRoomRequest && reply.username() == Core::authentication()->getUsername())
        keepOwnOpenCells(mLastRoomRequest->roomName(), data);
    dispatchEvent(getRoomOpenCellsEvent(data.asText(), reply.errorCode(), reply.username()));
}

void RoomsManager::keepOwnOpenCells(const std::string& roomName, const rt::Json& cells)
{
    // Makes an entry even when the server has no cells to tell of; the set is then empty.
    std::set<std::string>& open = mOwnOpenCells[roomName];
    open.clear();
    // The cells cleared by the player count from the latest list of the safehouse, so a new list
    // starts them afresh. Lists of other rooms don't touch them.
    if (roomName == content::SAFEHOUSE) mClearedCells.clear();
    if (cells.isText())
        for (std::string& cell : rt::split(cells.asText(), ",")) open.insert(std::move(cell));
}

void RoomsManager::handle_getInteractiveObjects(const getInteractiveObjectsMessage& reply)
{
    if (!reply.isOk()) return;
    for (std::size_t i = 0; i < reply.numObjects(); ++i)
        dispatchEvent(
            rooms::InteractiveObjectEvent(RoomEvents::NEW_INTERACTIVE_OBJECT, reply.getObjectAt(i), reply.errorCode()));
}

// Buildings that stand in the room are kept and announced one by one. The player's own stored ones
// go to the items storage and leave the map instead; stored ones of other players are skipped.
void RoomsManager::handle_getPrivateRoomObjects(const getPrivateRoomObjectsMessage& reply)
{
    if (!reply.isOk()) return;
    // Stored buildings send no event, so the mark for the last one can't simply go to the end of
    // the list. With placed, stored, placed, stored this goes from 4 to 3, and the building at
    // index 2 gets the mark, as 2 + 1 == 3.
    std::size_t afterLastPlaced = reply.numObjects();
    while (afterLastPlaced > 0 && reply.getObjectAt(afterLastPlaced - 1).isStored()) --afterLastPlaced;
    for (std::size_t i = 0; i < reply.numObjects(); ++i) {
        const PrivateRoomObjectData building = reply.getObjectAt(i);
        if (!building.isStored()) {
            if (!keep(building)) continue;
            dispatchEvent(PrivateRoomObjectEvent(building, reply.errorCode(), i + 1 == afterLastPlaced));
        } else if (isOwn(building)) {
            Core::privateRoomItemsStorage()->addItem(building.type(), building.id());
            mPrivateRoomObjects[building.username()].erase(building.id());
        }
    }
    // Sent once, after the loop, so that listeners find the map complete. An empty list or another
    // player's buildings bring it as well, a failed reply doesn't.
    dispatchEvent(rt::Event(RoomEvents::OWN_BUILDINGS_CHANGED));
}

// False for news that the player has overtaken: he has put the building away meanwhile.
bool RoomsManager::keep(const PrivateRoomObjectData& building)
{
    // mPutAway holds ids of the player's own buildings, so those of others aren't looked up in it.
    if (isOwn(building) && mPutAway.contains(building.id())) return false;
    mPrivateRoomObjects[building.username()].insert_or_assign(building.id(), building);
    return true;
}

// The order is passed on unread, and isOk() isn't asked: the error code travels along for the
// listener to judge.
void RoomsManager::handle_getDepletableCreateOrder(const getDepletableCreateOrderMessage& reply)
{
    dispatchEvent(DepletableCreateOrderEvent(reply.dataObject(), reply.errorCode()));
}

void RoomsManager::handle_getRoomObject(const getRoomObjectMessage& reply)
{
    if (!reply.dataObject().isObject()) return;
    const PrivateRoomObjectData building(reply.dataObject());
    // The order of the tests matters. erase() returns 0 when the news wasn't asked for or
    // overtakeNews() has called it off; otherwise it uses the request up, even if the building
    // turns out to be stored. keep() comes last because it writes to the map.
    if (mAwaitedNews.erase(building.id()) == 0 || building.isStored() || !keep(building)) return;
    dispatchEvent(PrivateRoomObjectEvent(building, reply.errorCode(), false, RoomEvents::UPDATE_PRIVATE_ROOM_OBJECT));
    dispatchEvent(rt::Event(RoomEvents::OWN_BUILDINGS_CHANGED));
}

} // namespace game
