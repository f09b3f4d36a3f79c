/*
 * Fills the visible part of a private room's surroundings with floor tiles, working out the
 * camera's rectangle in world units from the projection matrix, and leaves every other case to
 * HWBackground::render.
 */
#include "game/Renderer/HWBG2.h"

#include "game/Renderer/HWRD2.h"
#include "game/utils/EnableFeatures.h"

#include <cmath>

namespace game {

void HWBG2::render()
{
    if (!EnableFeatures::useTileBasedBackground || !mRenderer.inPrivateRoom()) return HWBackground::render();
    if (!hasFloorTiles()) return;

    const rt::Matrix4& projection = mRenderer.getProjMatrix();
    const double width = 2 / projection.m[0] / mRenderer.worldScale;
    const double height = -2 / projection.m[5] / mRenderer.worldScale;
    const double left = -mRenderer.bgX() - worldZero().x, top = -mRenderer.bgY() - worldZero().y;
    const rt::Point tile = tileSize();
    // Rows lie half a tile apart and overlap. With top 100 and tiles 32 high it starts at row 5,
    // whose y of 80 still reaches into view.
    for (int row = static_cast<int>(std::floor(top * 2 / tile.y)) - 1; row * tile.y / 2 < top + height; ++row)
        for (int column = static_cast<int>(std::floor(left / tile.x)); (column - 0.5) * tile.x < left + width; ++column)
            drawFloorTile(isInsideRoom({row, column}) ? 0 : 1, {row, column});
}

} // namespace game
