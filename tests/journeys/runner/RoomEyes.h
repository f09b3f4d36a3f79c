#pragma once

#include "Hands.h"

#include <vector>

namespace journey {

// Where a tap meets this object of the room, by its id or kind; or "panel.2": the second button of
// the panel that is open over the room. Drags the room first, so that the
// object is as near to the middle of the screen as the room allows. Throws Problem.
rt::Point placeInRoom(Hands& hands, const std::string& object);

std::vector<rt::Point> buttonsOfPanels(); // those open over the room, on the stage

// A visiting neighbour does this for the object: "accelerate", "harvest" or "interact".
void helpInRoom(const std::string& object, const std::string& action);

} // namespace journey
