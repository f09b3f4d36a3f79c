#pragma once

#include "game/Backend/PHPBaseReply.h"
#include "game/Backend/Rooms/Data/InteractiveObjectData.h"

namespace game {

// How far the player is with the objects of a room.
class getInteractiveObjectsMessage : public PHPBaseReply {
public:
    using PHPBaseReply::PHPBaseReply;
    std::size_t numObjects() const { return dataObject().items().size(); }
    InteractiveObjectData getObjectAt(std::size_t index) const { return InteractiveObjectData(dataObject().at(index)); }
};

} // namespace game
