/*
 * Presents many bitmap tiles as one drawable with a single position and size.
 */
#pragma once

#include "game/Renderer/HWBitmap.h"

#include <vector>

namespace game {

// A bitmap of any size, cut into tiles that fit into textures.
class HWDisplayObjectBig : public IDisplayObject {
public:
    static constexpr int MAX_OBJECT_WIDTH = 2048;
    static constexpr int MAX_OBJECT_HEIGHT = 2048;

    explicit HWDisplayObjectBig(const rt::Image& bigBitmap, double scale = 1);

    double x() const override { return mPosition.x; }
    double y() const override { return mPosition.y; }
    // Goes through setPos because the tiles hold absolute positions and have to follow.
    void setX(double value) override { setPos(value, mPosition.y); }
    void setY(double value) override { setPos(mPosition.x, value); }
    void setPos(double x, double y);
    double width() const override { return mWidth; }
    double height() const override { return mHeight; }

    void render() override;
    void dispose() override;

private:
    struct Tile {
        std::unique_ptr<HWBitmap> bitmap;
        // From the picture's top-left corner, already multiplied by the scale, so setPos only adds
        // it.
        rt::Point offset;
    };
    std::vector<Tile> mDisplayObjects; // row by row
    // Of the whole picture after scaling.
    double mWidth, mHeight;
    rt::Point mPosition;
};

} // namespace game
