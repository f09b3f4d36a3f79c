#include "game/astar/Regions.h"

#include "game/astar/Map.h"

#include <algorithm>
#include <utility>

namespace game::astar {
namespace {

constexpr int UNKNOWN = -1;

} // namespace

Regions::Regions(const Map& map)
    : mWidth(map.getWidth()),
      mHeight(map.getHeight()),
      mRegions(static_cast<std::size_t>(mWidth) * static_cast<std::size_t>(mHeight))
{
    for (int y = 0; y < mHeight; ++y)
        for (int x = 0; x < mWidth; ++x)
            if (map.getTileAt_safe(x, y)->asWalkableTile()->getWalkable())
                mRegions[static_cast<std::size_t>(y * mWidth + x)] = UNKNOWN;
    int region = 0;
    for (int y = 0; y < mHeight; ++y)
        for (int x = 0; x < mWidth; ++x)
            if (at(x, y) == UNKNOWN) fill(x, y, ++region);
}

void Regions::fill(int startX, int startY, int region)
{
    std::vector<std::pair<int, int>> open;
    const auto take = [&](int x, int y) {
        mRegions[static_cast<std::size_t>(y * mWidth + x)] = region;
        open.emplace_back(x, y);
    };
    take(startX, startY);
    while (!open.empty()) {
        const auto [column, row] = open.back();
        open.pop_back();
        for (int y = std::max(0, row - 1); y <= std::min(mHeight - 1, row + 1); ++y)
            for (int x = std::max(0, column - 1); x <= std::min(mWidth - 1, column + 1); ++x)
                if (at(x, y) == UNKNOWN) take(x, y);
    }
}

} // namespace game::astar
