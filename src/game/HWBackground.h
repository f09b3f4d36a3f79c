#pragma once

#include "game/IHWRenderable.h"
#include "game/RenderableSprite.h"
#include "runtime/display/Geometry.h"

#include <vector>

namespace game {

class HWDisplayObjectBig;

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
    virtual void setPrivateRoomTile(const rt::Image* tile0, const rt::Image* tile1);

    void render() override;
    void dispose() override;

protected:
    // A diamond-shaped cell of the floor; every second row lies half a tile further right.
    struct Cell {
        int row, column;
    };
    rt::Point placeOf(Cell cell) const; // of its tile's top-left corner
    bool isInsideRoom(Cell cell, int columnShift) const;
    bool hasFloorTiles() const { return mTileTexture0 && mTileTexture1; }
    double tileWidth() const { return mTileTexture1->texture->originalWidth; }
    double tileHeight() const { return mTileTexture1->texture->originalHeight; }
    void drawFloorTile(int kind, rt::Point place) const;

    rt::Point mWorldZero;
    rt::Point mConstantOffset;

private:
    void scatterFloorTiles();

    std::unique_ptr<RenderableSprite> mTexture;             // from a container
    std::unique_ptr<HWDisplayObjectBig> mBackgroundTexture; // from a bitmap
    std::unique_ptr<RenderableSprite> mTileTexture0, mTileTexture1;
    std::vector<rt::Point> mTileType0, mTileType1;
    double mRoomTileWidth = 0, mRoomTileLength = 0;
};

} // namespace game
