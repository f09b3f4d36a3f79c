/*
 * Gives updates a message type of their own, read like getInteractiveObjectsMessage; its handler
 * in RoomsManager does nothing.
 */
#pragma once

#include "game/Backend/Rooms/PHP/getInteractiveObjectsMessage.h"

namespace game {

class updateInteractiveObjectsMessage : public getInteractiveObjectsMessage {
public:
    using getInteractiveObjectsMessage::getInteractiveObjectsMessage;
};

} // namespace game
