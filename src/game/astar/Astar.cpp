/*
 * Runs an A* search over a grid, spread over timer ticks. getPath validates and queues a request;
 * searchNext takes the next one, readies the search map and runs the first portion at once. Each
 * portion takes the tile with the lowest f off the heap and reaches or improves its neighbours,
 * until the end is taken or the heap is empty. finish then sends the answer and goes on with the
 * queue. The search map is reused between requests: an entry whose target is null counts as
 * untouched, and update clears old entries while no search runs.
 */
#include "game/astar/Astar.h"

#include "game/astar/AstarEvent.h"
#include "runtime/Runtime.h"

#include <cmath>

namespace game::astar {
namespace {

constexpr double INTERVAL_MS = 100;
constexpr std::size_t TIDIED_PER_FRAME = 100;

} // namespace

Astar::Astar() : mTimer(*rt::runtime().loop, INTERVAL_MS)
{
    mTimer.onTick(this, [this] { searchPortion(); });
}

void Astar::addAnalyzer(std::shared_ptr<Analyzer> analyzer)
{
    // The present chain becomes the new rule's successor, replacing any it brought along.
    analyzer->setSubAnalyzer(std::move(mAnalyzer));
    mAnalyzer = std::move(analyzer);
}

void Astar::getPath(PathRequest request)
{
    validate(request);
    mQueue.enqueue(std::move(request));
    if (!mRequest) searchNext();
}

void Astar::validate(const PathRequest& request) const
{
    const auto expect = [](bool holds, const std::string& fault) {
        if (!holds) throw AstarError(fault);
    };
    const IMap& map = *request.getMap();
    const rt::Point &start = request.getStart(), &end = request.getEnd();
    expect(start.x >= 0 && start.x < map.getWidth(), "Start.x out of bounds");
    expect(start.y >= 0 && start.y < map.getHeight(), "Start.y out of bounds");
    expect(end.x >= 0 && end.x < map.getWidth(), "End.x out of bounds");
    expect(end.y >= 0 && end.y < map.getHeight(), "End.y out of bounds");
    expect(start != end, "Start equals end");
    const Tile first = map.getTileAt(start), last = map.getTileAt(end);
    expect(first && mAnalyzer->subAnalyzeTile(*first), "The start tile is not a valid tile");
    expect(last && mAnalyzer->subAnalyzeTile(*last), "The end tile is not a valid tile");
    // Asked separately because a rule may let a tile pass that lacks its interface, as
    // WalkableAnalyzer does.
    const std::string missing(mAnalyzer->implementsInterface(*last));
    expect(missing.empty(), "The tiles do not implement the correct interfaces (" + missing + ").");
}

void Astar::searchNext()
{
    if (!mQueue.hasNext()) return;
    mRequest = mQueue.getNext();
    prepareSearchMap();
    mOpen.clear();
    DataTile& start = tileAt(static_cast<int>(mRequest->getStart().x), static_cast<int>(mRequest->getStart().y));
    start.multiplier = 1;
    start.open = true;
    setCost(start, nullptr);
    mOpen.add(&start);
    // Started before the first portion, since that may already finish and stop the timer. In the
    // other order the timer would tick on with no request to read.
    mTimer.restart();
    searchPortion();
}

void Astar::prepareSearchMap()
{
    const int width = mRequest->getMap()->getWidth(), height = mRequest->getMap()->getHeight();
    const auto size = static_cast<std::size_t>(width) * static_cast<std::size_t>(height);
    // The width is compared too: grids of 10 by 20 and 20 by 10 have equal sizes but different
    // rows.
    if (width != mWidth || size != mSearchMap.size()) {
        mWidth = width;
        mSearchMap.assign(size, {});
    } else {
        // Finishes what update had no time for. Clearing the target is enough, because tileAt then
        // rebuilds the whole entry, its open and closed flags included.
        for (; mTidied < size; ++mTidied) mSearchMap[mTidied].target = nullptr;
    }
    mTidied = 0;
}

void Astar::update()
{
    if (mRequest || isTidy()) return;
    const std::size_t end = std::min(mTidied + TIDIED_PER_FRAME, mSearchMap.size());
    for (std::size_t i = mTidied; i < end; ++i) mSearchMap[i].target = nullptr;
    mTidied = end == mSearchMap.size() ? end : end - 1;
}

void Astar::searchPortion()
{
    const auto alive = weak_from_this().lock(); // whoever gets the path may drop the search
    const rt::Point end = mRequest->getEnd();
    for (int i = 0; i < mIterations && mOpen.getLength() > 0; ++i) {
        DataTile& current = *mOpen.shift();
        // Tested when the tile is taken out, not when it is first reached, so a cheaper way to the
        // end can still replace the first one. With 1000 iterations, an end taken out as the
        // 2500th tile is found in the third portion.
        if (current.x == end.x && current.y == end.y) return finish(true);
        current.closed = true;
        inspectNeighbours(current);
    }
    if (mOpen.getLength() == 0) finish(false);
}

void Astar::finish(bool found)
{
    mTimer.stop();
    AstarPath path = found ? buildPath() : AstarPath();
    // The path is built by now, as buildPath still reads the request that is moved away here.
    AstarEvent result(found ? AstarEvent::PATH_FOUND : AstarEvent::PATH_NOT_FOUND, std::move(path),
                      std::move(*mRequest));
    // Emptied before the event goes out, so that a listener calling getPath gets its search
    // started at once instead of only queued.
    mRequest.reset();
    dispatchEvent(result);
    if (!mRequest) searchNext(); // a listener may have started one
}

DataTile& Astar::tileAt(int x, int y)
{
    DataTile& tile = mSearchMap[static_cast<std::size_t>(y * mWidth + x)];
    if (!tile.target) {
        const IPositionTile* target = mRequest->getMap()->getTileAt_safe(x, y);
        tile = {.target = target, .cost = target->asCostTile(), .x = x, .y = y};
    }
    return tile;
}

void Astar::inspectNeighbours(DataTile& current)
{
    const IMap& map = *mRequest->getMap();
    const auto of = [this](const IPositionTile& tile) -> DataTile& {
        const rt::Point& position = tile.getPosition();
        return tileAt(static_cast<int>(position.x), static_cast<int>(position.y));
    };
    Neighbours all = map.getNeighbours(current.target->getPosition());
    // Closed tiles are never reopened, even if a cheaper way to them turns up.
    all.keep([&](const IPositionTile& tile) { return !of(tile).closed; });
    Neighbours left = all;
    mAnalyzer->subAnalyze(*current.target, all, left, map);

    // From the last to the first: of equal ones, the one seen last is gone on from first.
    for (const auto* next = left.end(); next != left.begin();) {
        DataTile& tile = of(**--next);
        // Must be set before costOf is called: a tile of cost 1 costs 1 for a straight step and
        // 1.4 for a diagonal one.
        tile.multiplier = tile.x != current.x && tile.y != current.y ? DIAGONAL_FACTOR : 1;
        if (!tile.open) {
            tile.open = true;
            setCost(tile, &current);
            mOpen.add(&tile);
        } else if (costOf(tile) + current.g + tile.h < tile.f) {
            // Only a strictly lower f replaces the parent. The heap is told afterwards, because it
            // sorts by the new f.
            setCost(tile, &current);
            mOpen.update_heap(tile.slot);
        }
    }
}

// The estimate counts straight steps only, so the search hurries towards the end and doesn't
// always find the cheapest way.
void Astar::setCost(DataTile& tile, DataTile* parent)
{
    const rt::Point& end = mRequest->getEnd();
    tile.parent = parent;
    tile.g = (parent ? parent->g : 0) + costOf(tile);
    // From (0,0) to (3,2) at standard cost 1 this gives 5, though two diagonal steps and a
    // straight one over such tiles cost 3.8.
    tile.h = (std::abs(end.x - tile.x) + std::abs(end.y - tile.y)) * mStandardCost;
    tile.f = tile.h + tile.g;
}

AstarPath Astar::buildPath()
{
    AstarPath path;
    const rt::Point& end = mRequest->getEnd();
    // Follows the parents back from the end; the start has none, which ends the loop.
    for (const DataTile* tile = &tileAt(static_cast<int>(end.x), static_cast<int>(end.y)); tile; tile = tile->parent)
        path.add(mRequest->getMap()->getTileAt(tile->target->getPosition()));
    return path;
}

} // namespace game::astar
