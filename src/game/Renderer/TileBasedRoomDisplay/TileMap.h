#pragma once

#include "game/astar/AstarEvent.h"
#include "game/astar/Regions.h"
#include "runtime/events/Owner.h"

#include <deque>
#include <functional>
#include <memory>
#include <optional>

namespace rt {
class DisplayObject;
}

namespace game {

namespace astar {
class Astar;
class BasicTile;
} // namespace astar

// The isometric floor of the room on screen: where its tiles lie, which of them can be walked
// on, and the ways between them. World points count from the grid's top corner; the x axis
// runs down to the right, the y axis down to the left.
class TileMap : public rt::Owner {
public:
    TileMap(int width, int length, double cellWidth);
    ~TileMap() override;
    // The one built last; null when it is gone.
    static TileMap* getInstance() { return mTileMapInstance; }
    void terminate(); // no tiles and no searches from here on

    int width() const { return mMap->getWidth(); }
    int length() const { return mMap->getHeight(); }

    bool isWalkableTile(const rt::Point& tilePoint) const;
    void markWalkable(const rt::Point& tilePoint, int numWidthTiles, int numLengthTiles, bool walkable);
    // Whether something of this size can't be put here; the last column and row stay free.
    bool collide(const rt::Point& tilePoint, int numWidthTiles, int numLengthTiles) const;

    rt::Point tileToWorldPoint(int x, int y) const { return pointInTileToWorldPoint(x, y); }
    rt::Point pointInTileToWorldPoint(double x, double y) const; // between the tiles' corners
    rt::Point worldPointToTile(double x, double y) const;        // negative left of and above the grid
    rt::Point alignWorldPointToTile(double x, double y) const;

    using PathCallback = std::function<void(const astar::AstarEvent&)>;
    // Answers come in the order of asking, if the owner still lives. For a destination that
    // can't be walked on there is none.
    void getPath(const rt::Point& from, const rt::Point& to, const rt::Owner* owner, PathCallback onPathFound,
                 PathCallback onPathNotFound);
    // The corners of a path: what is left to walk of it, without its first tile and all points
    // that a straight walk can skip. Leaves the given path at its end.
    astar::AstarPath removeUnnecessaryPointsFromPath(astar::AstarPath& path) const;
    // Whether one can walk straight between two places, looked at in steps of half a tile.
    bool isPointVisibleFromPoint(const rt::Point& from, const rt::Point& to) const;

    // What the room has for the grid's origin on the screen.
    std::shared_ptr<rt::DisplayObject> worldZeroPosition;

private:
    struct PathQuery {
        rt::Point from;
        rt::Point to;
        std::weak_ptr<const void> owner;
        PathCallback onPathFound;
        PathCallback onPathNotFound;
    };

    astar::BasicTile* tileAt(int x, int y) const;              // null outside
    bool isCutOff(const rt::Point& from, const rt::Point& to); // there is no way
    void searchNext();
    void answer(const astar::AstarEvent& result);
    void tidyUp();
    bool isInSight(const rt::Point& from, const rt::Point& to) const;

    static TileMap* mTileMapInstance;

    double mCellWidth; // of a tile's diamond, which is half as high
    std::shared_ptr<astar::Map> mMap;
    std::shared_ptr<astar::Astar> mAstar;
    std::optional<astar::Regions> mRegions; // none since the last change
    std::deque<PathQuery> mPathQueries;     // the first is being searched
    bool mSearching = false;
};

} // namespace game
