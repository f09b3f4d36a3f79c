#pragma once

#include "game/astar/Tiles.h"

#include <array>
#include <memory>
#include <vector>

namespace game::astar {

using Tile = std::shared_ptr<IPositionTile>;

// The tiles around one tile; up to eight, so they need no memory of their own.
class Neighbours {
public:
    void push(const IPositionTile* tile) { mTiles[mCount++] = tile; }
    // Drops the others, in order.
    template <class Predicate>
    void keep(Predicate predicate)
    {
        std::size_t kept = 0;
        for (const IPositionTile* tile : *this)
            if (predicate(*tile)) mTiles[kept++] = tile;
        mCount = kept;
    }
    const IPositionTile* const* begin() const { return mTiles.data(); }
    const IPositionTile* const* end() const { return mTiles.data() + mCount; }
    std::size_t size() const { return mCount; }

private:
    std::array<const IPositionTile*, 8> mTiles;
    std::size_t mCount = 0;
};

// A grid of tiles.
class IMap {
public:
    virtual ~IMap() = default;
    virtual Tile getTileAt(const rt::Point& position) const = 0;   // null outside
    virtual IPositionTile* getTileAt_safe(int x, int y) const = 0; // must lie inside
    virtual void setTile(Tile tile) = 0;                           // at its own position
    virtual int getWidth() const = 0;
    virtual int getHeight() const = 0;
    virtual void setSize(int width, int height) = 0; // drops all tiles
    // Column by column; the order decides between equally good paths.
    virtual Neighbours getNeighbours(const rt::Point& position) const = 0;
    virtual bool isDiagonal(const rt::Point& from, const rt::Point& to) const = 0;
};

class Map : public IMap {
public:
    Map(int width, int height) { setSize(width, height); }

    Tile getTileAt(const rt::Point& position) const override;
    IPositionTile* getTileAt_safe(int x, int y) const override { return mTiles[index(x, y)].get(); }
    void setTile(Tile tile) override;
    int getWidth() const override { return mWidth; }
    int getHeight() const override { return mHeight; }
    void setSize(int width, int height) override;
    Neighbours getNeighbours(const rt::Point& position) const override;
    bool isDiagonal(const rt::Point& from, const rt::Point& to) const override
    {
        return from.x != to.x && from.y != to.y;
    }
    bool isValidPosition(const rt::Point& position) const
    {
        return position.x >= 0 && position.x < mWidth && position.y >= 0 && position.y < mHeight;
    }

private:
    std::size_t index(int x, int y) const { return static_cast<std::size_t>(y * mWidth + x); }

    int mWidth = 0;
    int mHeight = 0;
    std::vector<Tile> mTiles; // row by row
};

} // namespace game::astar
