/*
 * Lists the tiles along the four edges of a building, leaving out the corners, and finds a side by
 * its name or by a tile.
 */
#include "game/Components/RoomManagementComp/Buildings/Surroundings.h"

#include <algorithm>

namespace game {

Surroundings::Surroundings(rt::Point tile, int width, int length)
    : mSides{{"w", "_RIGHT_DOWN", {}}, {"e", "_LEFT_UP", {}}, {"s", "_RIGHT_UP", {}}, {"n", "_LEFT_DOWN", {}}}
{
    // A building 2 wide and 3 long at 5, 5 gets x 4 and x 7 here, both for y 5 to 7.
    for (int i = 0; i < length; ++i) {
        mSides[0].tiles.push_back({tile.x - 1, tile.y + i});
        mSides[1].tiles.push_back({tile.x + width, tile.y + i});
    }
    for (int i = 0; i < width; ++i) {
        mSides[2].tiles.push_back({tile.x + i, tile.y + length});
        mSides[3].tiles.push_back({tile.x + i, tile.y - 1});
    }
}

const Surroundings::Side& Surroundings::side(const std::string& dir) const
{
    const auto found = std::ranges::find(mSides, dir, &Side::dir);
    // An unknown name gives the first side, "w", so callers get a side in any case.
    return found == mSides.end() ? mSides.front() : *found;
}

const Surroundings::Side* Surroundings::sideOf(rt::Point tile) const
{
    const auto found = std::ranges::find_if(
        mSides, [tile](const Side& side) { return std::ranges::find(side.tiles, tile) != side.tiles.end(); });
    return found == mSides.end() ? nullptr : &*found;
}

} // namespace game
