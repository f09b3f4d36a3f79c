/*
 * Spells out a path from start to end, whatever position its walker has reached; an empty one
 * leaves only the prefix.
 */
#include "game/astar/AstarPath.h"

#include "runtime/data/Text.h"

namespace game::astar {

std::string AstarPath::toString() const
{
    std::string text;
    for (const Tile& tile : toArray()) {
        const rt::Point& position = tile->getPosition();
        if (!text.empty()) text += ",";
        text += "(" + rt::numberToText(position.x) + "," + rt::numberToText(position.y) + ")";
    }
    return "AstarPath: " + text;
}

} // namespace game::astar
