/*
 * Keeps a grid of cells, row after row, with a lasting mark for taken tiles and a numbered one for
 * tiles chosen in a pass.
 */
#include "game/Components/RoomManagementComp/Objects/CollisionMap.h"

#include <algorithm>

namespace game {

template <class Visit>
void CollisionMap::forEach(int x, int y, int width, int length, Visit visit)
{
    for (int column = x; column < x + width; ++column)
        for (int row = y; row < y + length; ++row) visit(mCells[std::size_t(row * mWidth + column)]);
}

bool CollisionMap::checkFreeSpace(int x, int y, int width, int length, int pass) const
{
    if (!contains(x, y, width, length)) return false;
    bool isFree = true;
    // The cast only lets a const method use forEach; the visitor takes const cells and changes
    // nothing. Marks of earlier passes are below pass and don't count, so they needn't be wiped.
    const_cast<CollisionMap*>(this)->forEach(
        x, y, width, length, [&](const Cell& cell) { isFree = isFree && !cell.occupied && cell.tempMarked < pass; });
    return isFree;
}

void CollisionMap::TempMarkSpace(int x, int y, int width, int length, int pass)
{
    // The far edges must be computed before x and y are clamped: x = -1 with width 3 ends at 2 and
    // marks columns 0 and 1.
    const int right = std::min(x + width, mWidth), bottom = std::min(y + length, mLength);
    x = std::max(x, 0), y = std::max(y, 0);
    forEach(x, y, right - x, bottom - y, [pass](Cell& cell) { cell.tempMarked = pass; });
}

void CollisionMap::OccupySpace(int x, int y, int width, int length)
{
    if (contains(x, y, width, length)) forEach(x, y, width, length, [](Cell& cell) { cell.occupied = true; });
}

} // namespace game
