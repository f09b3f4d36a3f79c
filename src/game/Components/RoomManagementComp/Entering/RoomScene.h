#pragma once

#include "runtime/display/DisplayObjectContainer.h"

#include <memory>

namespace game {

class RoomArt;
class RoomData;
class TileBasedRoomDisplay;
class TileMap;

// A room as it is on the screen before anything stands in it: its clips and its floor.
class RoomScene {
public:
    RoomScene(const RoomData& room, const RoomArt& art); // also tells the renderer where it lies
    ~RoomScene();

    const std::shared_ptr<rt::Sprite> clip;
    const std::shared_ptr<rt::Sprite> objectsLayer;
    const std::shared_ptr<TileMap> tileMap;
    const std::unique_ptr<TileBasedRoomDisplay> display;
    rt::Point start;       // of the tile map; this and the following in pixels
    rt::Point size;        // that must fill the screen
    rt::Rect cameraBounds; // where the camera may look

private:
    void measure(const RoomData& room, const RoomArt& art);
    void blockTiles(const RoomArt& art);
};

} // namespace game
