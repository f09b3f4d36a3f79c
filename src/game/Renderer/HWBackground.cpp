/*
 * Draws what lies beneath a room: a picture from a bitmap or a texture container, then scattered
 * floor tiles outside the room's own floor. Tiles are placed once, in setPrivateRoomTile, and only
 * replayed by render. Since that placement asks isInsideRoom, setRoomTileSize has to come first;
 * with both sizes still 0 no cell counts as inside.
 */
#include "game/Renderer/HWBackground.h"

#include "game/Renderer/ATFData.h"
#include "game/Renderer/HWDisplayObjectBig.h"
#include "game/Renderer/HWPrograms.h"
#include "game/Renderer/HardwareRoomDisplay.h"
#include "game/Renderer/RenderableSprite.h"
#include "game/utils/EnableFeatures.h"

#include <cmath>
#include <random>

namespace game {

HWBackground::HWBackground(rt::Point startingPoint) : mWorldZero(startingPoint) {}
HWBackground::~HWBackground() = default;

void HWBackground::generateStage3DTextureFromATFData(ATFData& atf, int width, int height, double scale)
{
    mTexture = std::make_unique<RenderableSprite>();
    mTexture->InitWithATFData(atf, width, height, 0, 0, false, "HWBackground", scale);
    // Drops the container's reference to its bytes, so the same ATFData cannot be uploaded a
    // second time.
    atf.disposeData();
}

void HWBackground::generateStage3DTextureFromBitmap(const rt::Image& image, double scale)
{
    mBackgroundTexture = std::make_unique<HWDisplayObjectBig>(image, scale);
    mBackgroundTexture->setPos(mConstantOffset.x, mConstantOffset.y);
}

void HWBackground::setConstantOffset(double x, double y)
{
    mConstantOffset = {x, y};
    // The bitmap's tiles keep their own positions and must be moved here, while the container's
    // sprite gets the offset anew in each render.
    if (mBackgroundTexture) mBackgroundTexture->setPos(x, y);
}

void HWBackground::setRoomTileSize(double width, double length)
{
    mRoomTileWidth = width;
    mRoomTileLength = length;
}

void HWBackground::setPrivateRoomTile(const rt::Image* tile0, const rt::Image* tile1)
{
    mFloorTiles = {};
    mAroundRoom.clear();
    if (!tile0 || !tile1) return;
    mFloorTiles = {std::make_unique<RenderableSprite>(*tile0, 0, 0, false, "HWBackground0_TT"),
                   std::make_unique<RenderableSprite>(*tile1, 0, 0, false, "HWBackground1_TT")};
    scatterFloorTiles();
}

// The same pattern on every visit.
void HWBackground::scatterFloorTiles()
{
    constexpr Cell FIRST{-5, -7}, LAST{20, 8};
    std::mt19937 random(55);
    for (int row = FIRST.row; row <= LAST.row; ++row)
        for (int column = FIRST.column; column <= LAST.column; ++column)
            if (!isInsideRoom({row, column}))
                mAroundRoom.push_back({{row, column}, random() < std::mt19937::max() / 4 ? 0U : 1U});
}

rt::Point HWBackground::tileSize() const
{
    // Reads the second tile's texture, so callers need hasFloorTiles to be true first.
    return {double(mFloorTiles[1]->texture->originalWidth), double(mFloorTiles[1]->texture->originalHeight)};
}

bool HWBackground::isInsideRoom(Cell cell) const
{
    // Turns the staggered row and column into the room's two floor axes. Row 3, column 1 gives i =
    // 2 + 1 = 3 and j = 1 - 1 = 0, which is inside a room at least 4 wide and 1 long.
    const double half = cell.row / 2.0;
    const double i = std::ceil(half) + cell.column, j = std::floor(half) - cell.column;
    return i >= 0 && i < mRoomTileWidth && j >= 0 && j < mRoomTileLength;
}

void HWBackground::drawFloorTile(std::size_t kind, Cell cell) const
{
    HardwareRoomDisplay& renderer = *HardwareRoomDisplay::instance();
    const rt::Point size = tileSize();
    // With tiles of 64 by 32, row 2, column 1 lands at 32, 32 and row 3, column 1 at 64, 48.
    // Comparing the remainder with 0 also works for negative odd rows, where it is -1.
    const double x = size.x * (cell.column - (cell.row % 2 != 0 ? 0 : 0.5)), y = size.y * cell.row / 2;
    renderer.drawQuad(*renderer.programs().defaultProgram, *mFloorTiles[kind],
                      rt::Matrix4::translation(mWorldZero.x + x, mWorldZero.y + y));
}

void HWBackground::render()
{
    if (mBackgroundTexture) mBackgroundTexture->render();
    if (mTexture) {
        HardwareRoomDisplay& renderer = *HardwareRoomDisplay::instance();
        renderer.drawQuad(*renderer.programs().defaultProgramCompressedAlpha, *mTexture,
                          rt::Matrix4::translation(mConstantOffset.x, mConstantOffset.y));
    }
    if (!EnableFeatures::RenderPrivateRoomTiles || !hasFloorTiles()) return;
    // One kind after the other, as each has a texture of its own.
    for (std::size_t kind = 0; kind < mFloorTiles.size(); ++kind)
        for (const FloorTile& tile : mAroundRoom)
            if (tile.kind == kind) drawFloorTile(kind, tile.cell);
}

void HWBackground::dispose()
{
    mTexture.reset();
    mBackgroundTexture.reset();
    // mAroundRoom keeps its cells, but without tiles hasFloorTiles is false and render stops
    // before using them.
    mFloorTiles = {};
}

} // namespace game
