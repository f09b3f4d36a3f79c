/*
 * Shows another player's buildings from records: level and place are taken over, and collecting
 * merely empties the local operation and refreshes the display.
 */
#include "game/Components/RoomManagementComp/Buildings/RemotePrivateRoomObject.h"

#include "game/Backend/Rooms/Data/PrivateRoomObjectData.h"

namespace game {

void RemotePrivateRoomObject::setState(const PrivateRoomObjectData& record)
{
    mProduction->setLevel(record.currentLevel());
    setPlace(record);
}

void RemotePrivateRoomMining::pickMining(const std::string& actionId)
{
    mProduction->clear();
    updateStateDisplay();
}

} // namespace game
