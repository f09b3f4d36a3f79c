/*
 * Numbers the connected areas of walkable tiles by flood fill. The constructor marks walkable
 * tiles as unknown, then starts a new region at each one that no earlier fill has reached.
 */
#include "game/astar/Regions.h"

#include "game/astar/Map.h"

namespace game::astar {
namespace {

constexpr int UNKNOWN = -1;

} // namespace

Regions::Regions(const Map& map)
    : mWidth(map.getWidth() + 2),
      mRegions(static_cast<std::size_t>(mWidth) * static_cast<std::size_t>(map.getHeight() + 2))
{
    for (int y = 0; y < map.getHeight(); ++y)
        for (int x = 0; x < map.getWidth(); ++x)
            if (map.getTileAt_safe(x, y)->asWalkableTile()->getWalkable()) mRegions[index(x, y)] = UNKNOWN;
    int region = 0;
    for (std::size_t tile = 0; tile < mRegions.size(); ++tile)
        if (mRegions[tile] == UNKNOWN) fill(tile, ++region);
}

void Regions::fill(std::size_t start, int region)
{
    const auto row = static_cast<std::size_t>(mWidth);
    std::vector<std::size_t> open{start};
    mRegions[start] = region;
    while (!open.empty()) {
        const std::size_t tile = open.back();
        open.pop_back();
        // Diagonal steps connect too, as in Map::getNeighbours. The closed border stays 0, which
        // stops the fill before an index could leave the vector or slip into another row.
        for (const std::size_t next : {tile - row - 1, tile - row, tile - row + 1, tile - 1, tile + 1, tile + row - 1,
                                       tile + row, tile + row + 1}) {
            if (mRegions[next] != UNKNOWN) continue;
            // Numbered when pushed, so no tile is put on the stack twice.
            mRegions[next] = region;
            open.push_back(next);
        }
    }
}

} // namespace game::astar
