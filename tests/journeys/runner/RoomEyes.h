#pragma once

#include "Hands.h"

namespace journey {

// Where a tap meets this object of the room, by its id or kind. Drags the room first, so that the
// object is as near to the middle of the screen as the room allows. Throws Problem.
rt::Point placeInRoom(Hands& hands, const std::string& object);

} // namespace journey
