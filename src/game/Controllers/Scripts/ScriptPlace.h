#pragma once

#include "runtime/display/Geometry.h"

#include <pugixml.hpp>

#include <optional>

namespace game::scripts {

// Where a step sends somebody, in the room's world: to the thing at the path "where", or to the
// tile "worldXPos", "worldYPos". None when there is no such thing, or no room.
std::optional<rt::Point> placeOf(pugi::xml_node step);

} // namespace game::scripts
