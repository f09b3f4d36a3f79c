/*
 * Reads the reply's data as a list of buildings, which RoomsManager::handle_getPrivateRoomObjects
 * walks by index.
 */
#pragma once

#include "game/Backend/PHPBaseReply.h"
#include "game/Backend/Rooms/Data/PrivateRoomObjectData.h"

namespace game {

// The buildings of a safehouse.
class getPrivateRoomObjectsMessage : public PHPBaseReply {
public:
    using PHPBaseReply::PHPBaseReply;
    std::size_t numObjects() const { return dataObject().items().size(); }
    // Builds a new object from the JSON at each call, so keep the result when it is needed more
    // than once.
    PrivateRoomObjectData getObjectAt(std::size_t index) const { return PrivateRoomObjectData(dataObject().at(index)); }
};

} // namespace game
