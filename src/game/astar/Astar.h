#pragma once

#include "game/astar/Analyzer.h"
#include "game/astar/AstarPath.h"
#include "game/astar/BinaryHeap.h"
#include "game/astar/PathRequest.h"
#include "runtime/events/EventDispatcher.h"
#include "runtime/loop/Loop.h"

#include <optional>

namespace game::astar {

// Searches paths over a grid, one request at a time, in portions that leave the frames
// between them free. Answers with an AstarEvent, which may come before getPath returns.
class Astar : public rt::EventDispatcher, public std::enable_shared_from_this<Astar> {
public:
    static constexpr double DIAGONAL_FACTOR = 1.4;

    Astar();

    // Throws AstarError, and does nothing else, when the request can't be searched.
    void getPath(PathRequest request);
    // To be called every frame: tidies up a part of what the last search has left.
    void update();
    bool isTidy() const { return mTidied == mSearchMap.size(); }

    void addAnalyzer(std::shared_ptr<Analyzer> analyzer);  // asked before those added earlier
    void setIterations(int count) { mIterations = count; } // tiles a portion
    void setIntervalTime(double ms) { mTimer.setPeriod(ms); }
    double getStandardCost() const { return mStandardCost; }
    void setStandardCost(double cost) { mStandardCost = cost; } // of tiles without a cost of their own

private:
    void validate(const PathRequest& request) const;
    void searchNext();
    void prepareSearchMap();
    void searchPortion();
    void finish(bool found);

    DataTile& tileAt(int x, int y);
    void inspectNeighbours(DataTile& current);
    void setCost(DataTile& tile, DataTile* parent);
    double costOf(const DataTile& tile) const
    {
        return (tile.cost ? tile.cost->getCost() : mStandardCost) * tile.multiplier;
    }
    AstarPath buildPath();

    double mStandardCost = 1;
    int mIterations = 1000;
    SortedQueue mQueue;
    std::shared_ptr<const Analyzer> mAnalyzer = std::make_shared<Analyzer>();
    std::optional<PathRequest> mRequest; // the one being searched
    int mWidth = 0;                      // of the search map
    std::vector<DataTile> mSearchMap;    // row by row
    std::size_t mTidied = 0;             // where tidying goes on
    BinaryHeap mOpen;
    rt::Timer mTimer;
};

} // namespace game::astar
