/*
 * Builds the empty room: a tile map, its display, the art's clip and a layer for objects. The
 * constructor hides helper parts of the art, measures the room, marks blocked tiles and at last
 * lets the display build. On the way it sets up the shared HardwareRoomDisplay, so a newer scene
 * overwrites those settings. The destructor ends the display before the tile map it was made from.
 */
#include "game/Components/RoomManagementComp/Entering/RoomScene.h"

#include "game/Backend/Configuration/ConfigurationManager.h"
#include "game/Backend/Rooms/Data/RoomData.h"
#include "game/Components/RoomManagementComp/Entering/RoomArt.h"
#include "game/Renderer/HWBackground.h"
#include "game/Renderer/HardwareRoomDisplay.h"
#include "game/Renderer/TileBasedRoomDisplay/TileBasedRoomDisplay.h"
#include "game/Renderer/TileBasedRoomDisplay/TileMap.h"
#include "runtime/display/MovieClip.h"

namespace game {
namespace {

constexpr int PUBLIC_ROOM_TILES = 60; // each way
constexpr unsigned FLOOR_TILE = 6;    // each way, of a safehouse's ground: as a cell of gloom, where there is none

std::shared_ptr<TileMap> makeTileMap(const RoomData& room)
{
    const int tileWidth = ConfigurationManager::TILE_WIDTH();
    if (room.isPrivate()) return std::make_shared<TileMap>(room.roomWidth(), room.roomLength(), tileWidth);
    return std::make_shared<TileMap>(PUBLIC_ROOM_TILES, PUBLIC_ROOM_TILES, tileWidth);
}

} // namespace

RoomScene::RoomScene(const RoomData& room, const RoomArt& art)
    : clip(art.clip()),
      objectsLayer(std::make_shared<rt::Sprite>()),
      tileMap(makeTileMap(room)),
      display(std::make_unique<TileBasedRoomDisplay>(tileMap)),
      start(art.placeOf("tileMapStartingPoint"))
{
    for (const char* drawnElsewhere : {"backgroundTiles", "venueSizeRef"})
        if (const auto part = art.part(drawnElsewhere)) part->setVisible(false);
    measure(room, art);
    blockTiles(art);
    HardwareRoomDisplay::instance()->setTileMapStartLocation(start.x, start.y);
    display->setBackground(*clip);
    display->setObjectsLayer(objectsLayer);
    display->buildRoom();
}

RoomScene::~RoomScene()
{
    display->terminate();
    tileMap->terminate();
}

void RoomScene::measure(const RoomData& room, const RoomArt& art)
{
    const double scale = ConfigurationManager::deviceScaleFactor();
    const rt::Point background = art.backgroundSize(), offset = art.placeOf("background");
    const auto sizeRef = art.part("venueSizeRef");
    // The venueSizeRef part, if it has a size, replaces the background less one pixel. A
    // background 1024 wide gives 1023; a reference 500 wide at scale 2 gives 1000.
    size = {background.x - 1, background.y - 1};
    if (sizeRef && sizeRef->width() != 0 && sizeRef->height() != 0)
        size = {sizeRef->width() * scale, sizeRef->height() * scale};
    cameraBounds = {0, 0, size.x, size.y};
    // A private room's bounds take the full background and are moved by its offset: -200 at scale
    // 2 gives an x of 100.
    if (room.isPrivate()) cameraBounds = {-offset.x / scale, 0, background.x, background.y};
    HWBackground& picture = *HardwareRoomDisplay::instance()->background();
    picture.setConstantOffset(offset.x, offset.y);
    // The fallback also keeps the division below from dividing by zero. A room 60 tiles wide with
    // cell size 0 gets 10 floor tiles.
    const unsigned floorTile = room.cellSize() > 0 ? room.cellSize() : FLOOR_TILE;
    if (room.isPrivate()) picture.setRoomTileSize(room.roomWidth() / floorTile, room.roomLength() / floorTile);
}

// The art marks them one by one.
void RoomScene::blockTiles(const RoomArt& art)
{
    const auto collision = std::dynamic_pointer_cast<rt::Sprite>(art.part("collision"));
    if (!collision) return;
    const double scale = ConfigurationManager::deviceScaleFactor();
    const int tileWidth = ConfigurationManager::TILE_WIDTH();
    for (const auto& marker : collision->children()) {
        // Art coordinates are scaled to pixels, then moved right by half a tile width and down by
        // a quarter. At scale 2 and tile width 64, a marker at (100, 50) is looked up at (232,
        // 116).
        rt::Point tile =
            tileMap->worldPointToTile(marker->x() * scale + tileWidth / 2.0, marker->y() * scale + tileWidth / 4.0);
        if (tile.x < 0 || tile.y < 0) tile = {};
        tileMap->markWalkable(tile, 1, 1, false);
    }
    collision->removeFromParent();
}

} // namespace game
