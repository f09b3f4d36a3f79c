#pragma once

#include "game/Backend/PHPBaseReply.h"
#include "game/Backend/Rooms/Data/InteractiveObjectData.h"

namespace game {

// How far the player is with an object after a step.
class objectInteractionMessage : public PHPBaseReply {
public:
    using PHPBaseReply::PHPBaseReply;
    InteractiveObjectData getObject() const { return InteractiveObjectData(dataObject()); }
};

} // namespace game
