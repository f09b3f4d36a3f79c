#pragma once

#include <cstddef>
#include <vector>

namespace game::astar {

class Map;

// The parts of a grid between which there is no way, so that nobody searches for one.
class Regions {
public:
    explicit Regions(const Map& map); // as it is now

    // Of the tile; 0 for one that can't be walked on.
    int at(int x, int y) const { return mRegions[index(x, y)]; }

private:
    std::size_t index(int x, int y) const { return static_cast<std::size_t>((y + 1) * mWidth + x + 1); }
    void fill(std::size_t start, int region);

    int mWidth;                // with a closed tile at each end
    std::vector<int> mRegions; // row by row, between closed ones
};

} // namespace game::astar
