#pragma once

#include "game/astar/AstarError.h"
#include "game/astar/Map.h"

#include <algorithm>

namespace game::astar {

// Asks for a way between two tiles of a grid.
class PathRequest {
public:
    // Lower numbers are served first.
    static constexpr unsigned USUAL_PRIORITY = 10;

    PathRequest(const rt::Point& start, const rt::Point& end, std::shared_ptr<const IMap> map,
                unsigned priority_ = USUAL_PRIORITY)
        : priority(priority_), mStart(start), mEnd(end)
    {
        setMap(std::move(map));
    }
    const rt::Point& getStart() const { return mStart; }
    void setStart(const rt::Point& start) { mStart = start; }
    const rt::Point& getEnd() const { return mEnd; }
    void setEnd(const rt::Point& end) { mEnd = end; }
    const std::shared_ptr<const IMap>& getMap() const { return mMap; }
    void setMap(std::shared_ptr<const IMap> map)
    {
        if (!map) throw AstarError("Invalid map point");
        mMap = std::move(map);
    }

    unsigned priority;

private:
    rt::Point mStart;
    rt::Point mEnd;
    std::shared_ptr<const IMap> mMap;
};

// Requests that wait, the most urgent first, then in the order of asking.
class SortedQueue {
public:
    void enqueue(PathRequest request)
    {
        const auto place = std::ranges::upper_bound(mRequests, request.priority, {}, &PathRequest::priority);
        mRequests.insert(place, std::move(request));
    }
    bool hasNext() const { return !mRequests.empty(); }
    const PathRequest* peek() const { return hasNext() ? &mRequests.front() : nullptr; }
    PathRequest getNext() // there must be one
    {
        PathRequest first = std::move(mRequests.front());
        mRequests.erase(mRequests.begin());
        return first;
    }

private:
    std::vector<PathRequest> mRequests;
};

} // namespace game::astar
