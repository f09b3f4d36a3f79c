// What the server answers about rooms, taken apart into events.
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

void RoomsManager::handle_getRoomData(const getRoomDataMessage& reply)
{
    const JoinRoomRequest answered(reply.username(), reply.roomName());
    if (!mAwaitedRooms.empty()) mAwaitedRooms.pop_front();
    if (mLastRoomRequest != answered) return; // the player has gone on to another room meanwhile
    if (const auto cells = reply.roomOpenCells()) handle_getRoomOpenCells(*cells);
    if (const auto objects = reply.ioMessage()) handle_getInteractiveObjects(*objects);
    if (const auto buildings = reply.privateRoomMessage()) handle_getPrivateRoomObjects(*buildings);
    if (const auto order = reply.depletableCreateOrder()) handle_getDepletableCreateOrder(*order);
    dispatchEvent(RoomDataLoadedEvent(reply.username(), reply.roomName()));
}

void RoomsManager::handle_getRoomOpenCells(const getRoomOpenCellsMessage& reply)
{
    const rt::Json& data = reply.dataObject();
    if (mLastRoomRequest && reply.username() == Core::authentication()->getUsername()) {
        std::set<std::string>& open = mOwnOpenCells[mLastRoomRequest->roomName()];
        open.clear();
        if (data.isText())
            for (std::string& cell : rt::split(data.asText(), ",")) open.insert(std::move(cell));
    }
    dispatchEvent(getRoomOpenCellsEvent(data.asText(), reply.errorCode(), reply.username()));
}

void RoomsManager::handle_getInteractiveObjects(const getInteractiveObjectsMessage& reply)
{
    if (!reply.isOk()) return;
    for (std::size_t i = 0; i < reply.numObjects(); ++i)
        dispatchEvent(
            rooms::InteractiveObjectEvent(RoomEvents::NEW_INTERACTIVE_OBJECT, reply.getObjectAt(i), reply.errorCode()));
}

void RoomsManager::handle_getPrivateRoomObjects(const getPrivateRoomObjectsMessage& reply)
{
    if (!reply.isOk()) return;
    std::size_t afterLastPlaced = reply.numObjects();
    while (afterLastPlaced > 0 && reply.getObjectAt(afterLastPlaced - 1).isStored()) --afterLastPlaced;
    for (std::size_t i = 0; i < reply.numObjects(); ++i) {
        const PrivateRoomObjectData building = reply.getObjectAt(i);
        if (!building.isStored()) {
            dispatchEvent(PrivateRoomObjectEvent(building, reply.errorCode(), i + 1 == afterLastPlaced));
            mPrivateRoomObjects[building.username()].insert_or_assign(building.id(), building);
        } else if (building.username() == Core::authentication()->getUsername()) {
            Core::privateRoomItemsStorage()->addItem(building.type(), building.id());
            forgetPrivateRoomObject(building.id());
        }
    }
}

void RoomsManager::handle_getDepletableCreateOrder(const getDepletableCreateOrderMessage& reply)
{
    dispatchEvent(DepletableCreateOrderEvent(reply.dataObject(), reply.errorCode()));
}

void RoomsManager::handle_getRoomObject(const getRoomObjectMessage& reply)
{
    if (!reply.dataObject().isObject()) return;
    dispatchEvent(PrivateRoomObjectEvent(PrivateRoomObjectData(reply.dataObject()), reply.errorCode(), false,
                                         RoomEvents::UPDATE_PRIVATE_ROOM_OBJECT));
}

} // namespace game
