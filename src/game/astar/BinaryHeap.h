#pragma once

#include "game/astar/Tiles.h"

#include <cstddef>
#include <vector>

namespace game::astar {

// What the search knows of one tile.
struct DataTile {
    const IPositionTile* target = nullptr; // none until the search comes here
    const ICostTile* cost = nullptr;
    DataTile* parent = nullptr; // the tile before it on the best way so far
    double g = 0;               // cost of that way, this tile included
    double h = 0;               // estimate of the rest
    double f = 0;               // both
    double multiplier = 1;      // of the cost, for a diagonal step
    int x = 0;
    int y = 0;
    std::size_t slot = 0; // in the heap
    bool open = false;    // reached
    bool closed = false;  // and gone on from
};

// The reached tiles, the one with the lowest f first. How it treats equal ones decides which
// of several good paths is taken.
class BinaryHeap {
public:
    void add(DataTile* tile);
    DataTile* shift(); // takes the lowest out; there must be one
    DataTile* getLowest() const { return mTiles[1]; }
    void update_heap(std::size_t slot); // its tile has become lower
    std::size_t getLength() const { return mTiles.size() - 1; }
    void clear() { mTiles.resize(1); }

private:
    void moveUp(std::size_t slot);
    void moveDown(std::size_t slot);
    void put(DataTile* tile, std::size_t slot)
    {
        mTiles[slot] = tile;
        tile->slot = slot;
    }

    std::vector<DataTile*> mTiles{nullptr}; // from slot 1 on; the children of n are 2n and 2n + 1
};

} // namespace game::astar
