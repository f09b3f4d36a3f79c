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
    int at(int x, int y) const { return mRegions[static_cast<std::size_t>(y * mWidth + x)]; }

private:
    void fill(int startX, int startY, int region);

    int mWidth, mHeight;
    std::vector<int> mRegions; // row by row
};

} // namespace game::astar
