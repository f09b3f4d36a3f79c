/*
 * Stores a grid's tiles in one vector and finds them by position. Positions are checked against
 * the bounds first and then cut to whole cells: in a grid 4 wide, (2.7,1) means index 6.
 */
#include "game/astar/Map.h"

namespace game::astar {

Tile Map::getTileAt(const rt::Point& position) const
{
    if (!isValidPosition(position)) return nullptr;
    return mTiles[index(static_cast<int>(position.x), static_cast<int>(position.y))];
}

void Map::setTile(Tile tile)
{
    const rt::Point position = tile->getPosition();
    // A tile that lies outside is silently ignored.
    if (!isValidPosition(position)) return;
    mTiles[index(static_cast<int>(position.x), static_cast<int>(position.y))] = std::move(tile);
}

void Map::setSize(int width, int height)
{
    mWidth = std::max(0, width);
    mHeight = std::max(0, height);
    mTiles.assign(static_cast<std::size_t>(mWidth) * static_cast<std::size_t>(mHeight), nullptr);
}

Neighbours Map::getNeighbours(const rt::Point& position) const
{
    Neighbours found;
    const int x = static_cast<int>(position.x), y = static_cast<int>(position.y);
    // Clipped at the edges: in a full 3 by 3 grid, (0,0) yields (0,1), (1,0) and (1,1).
    for (int column = std::max(0, x - 1); column <= std::min(mWidth - 1, x + 1); ++column)
        for (int row = std::max(0, y - 1); row <= std::min(mHeight - 1, y + 1); ++row) {
            if (column == x && row == y) continue;
            if (const IPositionTile* tile = getTileAt_safe(column, row)) found.push(tile);
        }
    return found;
}

} // namespace game::astar
