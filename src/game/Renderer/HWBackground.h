#pragma once

#include "game/Renderer/IHWRenderable.h"
#include "runtime/display/Geometry.h"

#include <array>
#include <memory>
#include <vector>

namespace rt {
struct Image;
}

namespace game {

class ATFData;
class HWDisplayObjectBig;
class RenderableSprite;

// The picture on which a room stands, and the floor tiles around a private room.
class HWBackground : public IHWRenderable {
public:
    explicit HWBackground(rt::Point startingPoint);
    ~HWBackground() override;

    // Where the tile map's world begins in the background.
    rt::Point worldZero() const { return mWorldZero; }

    void generateStage3DTextureFromATFData(ATFData& atf, int width, int height, double scale = 1);
    void generateStage3DTextureFromBitmap(const rt::Image& image, double scale = 1);
    void setConstantOffset(double x, double y); // of the picture's top-left corner
    void setRoomTileSize(double width, double length);
    // Both of one size. One missing: no floor tiles.
    void setPrivateRoomTile(const rt::Image* tile0, const rt::Image* tile1);

    void render() override;
    void dispose() override;

protected:
    // A diamond of the floor, counted from the room's first; every second row lies half a tile further right.
    struct Cell {
        int row, column;
    };
    bool hasFloorTiles() const { return mFloorTiles[0] != nullptr; }
    rt::Point tileSize() const;
    bool isInsideRoom(Cell cell) const;
    void drawFloorTile(std::size_t kind, Cell cell) const;

private:
    struct FloorTile {
        Cell cell;
        std::size_t kind;
    };
    void scatterFloorTiles();

    rt::Point mWorldZero;
    rt::Point mConstantOffset;
    std::unique_ptr<RenderableSprite> mTexture;             // from a container
    std::unique_ptr<HWDisplayObjectBig> mBackgroundTexture; // from a bitmap
    std::array<std::unique_ptr<RenderableSprite>, 2> mFloorTiles;
    std::vector<FloorTile> mAroundRoom;
    double mRoomTileWidth = 0, mRoomTileLength = 0;
};

} // namespace game
