#include "game/Renderer/HWBG2.h"

#include "game/Renderer/HWRD2.h"
#include "game/utils/EnableFeatures.h"

namespace game {
namespace {

// The room lies in the middle of a grid that begins this many tiles further left.
constexpr int COLUMNS_TO_THE_LEFT = 25, ROOM_COLUMN_SHIFT = -27;

} // namespace

void HWBG2::render()
{
    if (!EnableFeatures::useTileBasedBackground || !mRenderer.inPrivateRoom()) return HWBackground::render();
    if (!hasFloorTiles()) return;

    const rt::Point tile = tileSize();
    const double left = -mRenderer.bgX() / tile.x + COLUMNS_TO_THE_LEFT - 2, top = -mRenderer.bgY() / (tile.y / 2) - 5;
    // Zoomed out, the window of 13 rows and 5 columns grows at each end.
    const int moreRows = (static_cast<int>(8 / mRenderer.worldScale) - 7) / 2;
    const int moreColumns = (static_cast<int>(5 / mRenderer.worldScale) - 5) / 2;
    for (int row = static_cast<int>(top - moreRows); row < top + 13 + moreRows; ++row)
        for (int column = static_cast<int>(left - moreColumns); column < left + 5 + moreColumns; ++column)
            drawFloorTile(isInsideRoom({row, column}, ROOM_COLUMN_SHIFT) ? 0 : 1, {row, column - COLUMNS_TO_THE_LEFT});
}

} // namespace game
