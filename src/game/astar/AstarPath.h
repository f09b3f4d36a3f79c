#pragma once

#include "game/astar/Map.h"

#include <string>

namespace game::astar {

class IIterator {
public:
    virtual ~IIterator() = default;
    virtual void reset() = 0;
    virtual bool hasNext() const = 0;
    virtual Tile peek() const = 0; // null at the end
    virtual Tile getNext() = 0;
};

// The tiles of a way, from its start to its end, with the place that its walker has reached.
class AstarPath : public IIterator {
public:
    void add(Tile tile) { mTiles.push_back(std::move(tile)); } // before the others: a way is traced back
    void reset() override { mPosition = 0; }
    bool hasNext() const override { return mPosition < mTiles.size(); }
    Tile peek() const override { return hasNext() ? mTiles[mTiles.size() - 1 - mPosition] : nullptr; }
    Tile getNext() override
    {
        Tile next = peek();
        if (next) ++mPosition;
        return next;
    }
    std::vector<Tile> toArray() const { return {mTiles.rbegin(), mTiles.rend()}; }
    std::string toString() const;

private:
    std::vector<Tile> mTiles; // from the end to the start
    std::size_t mPosition = 0;
};

} // namespace game::astar
