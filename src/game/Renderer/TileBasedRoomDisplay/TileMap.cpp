/*
 * Converts between tiles and isometric world points, keeps which tiles can be walked on, and runs
 * path searches one after another. getPath queues a query and searchNext starts the first; answer
 * takes it off the queue, calls back and starts the next, while tidyUp updates the searcher on
 * each enterFrame event. The regions spare a search where no way exists; markWalkable drops them
 * and isCutOff makes them again when needed. After terminate() the queue is empty and new queries
 * end at the walkable check.
 */
#include "game/Renderer/TileBasedRoomDisplay/TileMap.h"

#include "game/astar/Astar.h"
#include "game/utils/GlobalEvents.h"
#include "game/utils/KVNGeometry.h"
#include "runtime/Runtime.h"
#include "runtime/events/UncaughtErrors.h"

#include <cmath>

namespace game {

using astar::AstarEvent;
using astar::AstarPath;
using astar::BasicTile;

TileMap* TileMap::mTileMapInstance = nullptr;

TileMap::TileMap(int width, int length, double cellWidth)
    : mCellWidth(cellWidth), mMap(std::make_shared<astar::Map>(width, length)), mAstar(std::make_shared<astar::Astar>())
{
    for (int x = 0; x < width; ++x)
        for (int y = 0; y < length; ++y)
            mMap->setTile(
                std::make_shared<BasicTile>(1, rt::Point{static_cast<double>(x), static_cast<double>(y)}, true));
    mAstar->addAnalyzer(std::make_shared<astar::WalkableAnalyzer>());
    mAstar->addEventListener(AstarEvent::PATH_FOUND, this, &TileMap::answer);
    mAstar->addEventListener(AstarEvent::PATH_NOT_FOUND, this, &TileMap::answer);
    GlobalEvents::addEventListener("enterFrame", this, &TileMap::tidyUp);
    mTileMapInstance = this;
}

TileMap::~TileMap()
{
    // A newer map may already have taken this place, and then it keeps it.
    if (mTileMapInstance == this) mTileMapInstance = nullptr;
}

void TileMap::terminate()
{
    mAstar.reset();
    mPathQueries.clear();
    mMap->setSize(0, 0);
    mRegions.reset();
}

BasicTile* TileMap::tileAt(int x, int y) const
{
    const bool isInside = x >= 0 && y >= 0 && x < width() && y < length();
    return isInside ? static_cast<BasicTile*>(mMap->getTileAt_safe(x, y)) : nullptr;
}

bool TileMap::isWalkableTile(const rt::Point& tilePoint) const
{
    if (!mMap->isValidPosition(tilePoint)) return false;
    return tileAt(static_cast<int>(tilePoint.x), static_cast<int>(tilePoint.y))->getWalkable();
}

void TileMap::markWalkable(const rt::Point& tilePoint, int numWidthTiles, int numLengthTiles, bool walkable)
{
    const int left = static_cast<int>(tilePoint.x), top = static_cast<int>(tilePoint.y);
    mRegions.reset();
    for (int x = left; x < left + numWidthTiles; ++x)
        for (int y = top; y < top + numLengthTiles; ++y)
            if (BasicTile* tile = tileAt(x, y)) tile->setWalkable(walkable);
}

bool TileMap::collide(const rt::Point& tilePoint, int numWidthTiles, int numLengthTiles) const
{
    const int left = static_cast<int>(tilePoint.x), top = static_cast<int>(tilePoint.y);
    // With a width of 10, something two tiles wide fits at x 7, since 9 is below 10, but not at 8,
    // although column 9 exists.
    if (left + numWidthTiles >= width() || top + numLengthTiles >= length()) return true;
    for (int x = left; x < left + numWidthTiles; ++x)
        for (int y = top; y < top + numLengthTiles; ++y) {
            const BasicTile* tile = tileAt(x, y);
            if (!tile) return false;
            if (!tile->getWalkable()) return true;
        }
    return false;
}

rt::Point TileMap::pointInTileToWorldPoint(double x, double y) const
{
    // One unit below the corner, so that rounding never gives a neighbour.
    return {(x - y) * mCellWidth / 2, (x + y) * mCellWidth / 4 + 1};
}

rt::Point TileMap::worldPointToTile(double x, double y) const
{
    // Undoes pointInTileToWorldPoint. With a cell width of 64, tile 2,1 lies at 32,49: across is 0
    // and down is 33, so x is 33/32 rounded up to 2 and y is 33/32 rounded down to 1. At 32,48
    // down would be 32, and x would come out as 1.
    const double half = mCellWidth / 2;
    const double across = (x - half) / 2, down = y - half / 2;
    return {std::ceil(std::trunc(down + across) / half), std::floor(std::trunc(down - across) / half)};
}

rt::Point TileMap::alignWorldPointToTile(double x, double y) const
{
    const rt::Point tile = worldPointToTile(x, y);
    return pointInTileToWorldPoint(tile.x, tile.y);
}

void TileMap::getPath(const rt::Point& from, const rt::Point& to, const rt::Owner* owner, PathCallback onPathFound,
                      PathCallback onPathNotFound)
{
    if (!isWalkableTile(to)) return;
    mPathQueries.push_back({from, to, owner->life(), std::move(onPathFound), std::move(onPathNotFound)});
    searchNext();
}

bool TileMap::isCutOff(const rt::Point& from, const rt::Point& to)
{
    if (!isWalkableTile(from) || !isWalkableTile(to)) return true;
    if (!mRegions) mRegions.emplace(*mMap);
    const auto regionOf = [this](const rt::Point& tile) {
        return mRegions->at(static_cast<int>(tile.x), static_cast<int>(tile.y));
    };
    return regionOf(from) != regionOf(to);
}

void TileMap::searchNext()
{
    // One search at a time, since answer() takes a result to belong to the query at the front.
    if (mSearching || mPathQueries.empty()) return;
    mSearching = true;
    const rt::Point from = mPathQueries.front().from, to = mPathQueries.front().to;
    const astar::PathRequest request(from, to, mMap);
    // Where no search is needed the answer is posted rather than called, so that getPath returns
    // before its callback runs and a row of such queries doesn't recurse.
    if (from != to && !isCutOff(from, to)) {
        mAstar->getPath(request);
    } else {
        // Nor is there a way to where one stands. Those who wait go on.
        rt::runtime().loop->post(
            this, [this, request] { answer(AstarEvent(AstarEvent::PATH_NOT_FOUND, AstarPath(), request)); });
    }
}

void TileMap::answer(const AstarEvent& result)
{
    if (mPathQueries.empty()) return;
    // The query leaves the queue and the search is marked as over before the callback runs,
    // because the callback may call getPath, which then starts the next search at once.
    const PathQuery query = std::move(mPathQueries.front());
    mPathQueries.pop_front();
    mSearching = false;
    // The callback may also destroy this map, and after that no member can be touched.
    const auto alive = life();
    const PathCallback& call = result.type() == AstarEvent::PATH_FOUND ? query.onPathFound : query.onPathNotFound;
    if (call && !query.owner.expired()) rt::guarded([&] { call(result); });
    if (!alive.expired()) searchNext();
}

void TileMap::tidyUp()
{
    if (mAstar) mAstar->update();
}

AstarPath TileMap::removeUnnecessaryPointsFromPath(AstarPath& path) const
{
    constexpr std::size_t FARTHEST = 11; // points looked ahead
    struct PathPoint {
        rt::Point point;
        bool isRemovable = false;
    };
    std::vector<PathPoint> points;
    while (path.hasNext()) points.push_back({path.getNext()->getPosition()});

    for (std::size_t from = 0; from + 2 < points.size(); ++from) {
        if (points[from].isRemovable) continue;
        // Each point in sight makes the one before it needless. If 0 sees 2, 3 and 4 but not 5,
        // points 1 to 3 go and the walk turns at 4. The first point out of sight ends the look
        // ahead.
        for (std::size_t to = from + 2; to < std::min(from + FARTHEST + 1, points.size()); ++to) {
            if (!isInSight(points[from].point, points[to].point)) break;
            points[to - 1].isRemovable = true;
        }
    }

    AstarPath corners;
    const std::size_t first = points.size() > 1 ? 1 : 0; // the walker stands on the first
    for (std::size_t i = points.size(); i-- > first;)
        if (!points[i].isRemovable) corners.add(std::make_shared<BasicTile>(0, points[i].point, true));
    return corners;
}

bool TileMap::isInSight(const rt::Point& from, const rt::Point& to) const
{
    const double half = mCellWidth / 2, quarter = mCellWidth / 4;
    rt::Point a = pointInTileToWorldPoint(from.x, from.y), b = pointInTileToWorldPoint(to.x, to.y);
    a.y += quarter;
    b.y += quarter;
    for (double x = std::min(from.x, to.x); x <= std::max(from.x, to.x); ++x)
        for (double y = std::min(from.y, to.y); y <= std::max(from.y, to.y); ++y) {
            if (isWalkableTile({x, y})) continue;
            const rt::Point c = pointInTileToWorldPoint(x, y);
            // A line through a diamond crosses at least one of its two diagonals, so testing these
            // is enough: first the level one, then the upright one.
            if (KVNGeometry::segmentIntercect(a, b, {c.x - half, c.y + quarter}, {c.x + half, c.y + quarter}) ||
                KVNGeometry::segmentIntercect(a, b, c, {c.x, c.y + half}))
                return false;
        }
    return true;
}

bool TileMap::isPointVisibleFromPoint(const rt::Point& from, const rt::Point& to) const
{
    constexpr double STEP = 0.5;
    const double distance = std::hypot(to.x - from.x, to.y - from.y);
    // Both ends are left out. From 0,0 to 3,0 the samples lie at 0.5, 1, 1.5, 2 and 2.5, which is
    // on tiles 0, 1, 1, 2 and 2. Places less than one tile apart give no sample and count as
    // visible, so a distance of 0 is never divided by.
    for (double way = STEP; distance - way >= STEP; way += STEP) {
        const double share = way / distance;
        const rt::Point sample{std::floor(from.x + (to.x - from.x) * share),
                               std::floor(from.y + (to.y - from.y) * share)};
        if (!isWalkableTile(sample)) return false;
    }
    return true;
}

} // namespace game
