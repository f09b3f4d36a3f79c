/*
 * Keeps the open tiles in a binary heap laid out in a vector. Each move writes the slot back into
 * the tile, which is how the search can name a tile to update_heap after lowering its f.
 */
#include "game/astar/BinaryHeap.h"

namespace game::astar {

void BinaryHeap::add(DataTile* tile)
{
    mTiles.push_back(tile);
    tile->slot = getLength();
    moveUp(tile->slot);
}

DataTile* BinaryHeap::shift()
{
    DataTile* lowest = mTiles[1];
    DataTile* last = mTiles.back();
    mTiles.pop_back();
    // If the lowest was also the last, the heap is now empty and there is no gap to fill.
    if (last != lowest) {
        put(last, 1);
        moveDown(1);
    }
    return lowest;
}

void BinaryHeap::update_heap(std::size_t slot)
{
    if (slot > 1 && mTiles[slot]->f <= mTiles[slot / 2]->f)
        moveUp(slot);
    else
        moveDown(slot);
}

// An equal tile rises above its parent.
void BinaryHeap::moveUp(std::size_t slot)
{
    DataTile* tile = mTiles[slot];
    for (; slot > 1 && tile->f <= mTiles[slot / 2]->f; slot /= 2) put(mTiles[slot / 2], slot);
    put(tile, slot);
}

// A tile sinks below equal ones, to the right if both sides will do.
void BinaryHeap::moveDown(std::size_t slot)
{
    DataTile* tile = mTiles[slot];
    const std::size_t length = getLength();
    for (std::size_t child = 2 * slot; child <= length; child = 2 * slot) {
        const DataTile* left = mTiles[child];
        const bool sinks = tile->f >= left->f;
        // Compares the right child with the lower of tile and left: for a tile of 5 above 3 and 3,
        // the right one rises.
        if (child < length && (sinks ? left : tile)->f >= mTiles[child + 1]->f)
            ++child;
        else if (!sinks)
            break;
        put(mTiles[child], slot);
        slot = child;
    }
    put(tile, slot);
}

} // namespace game::astar
