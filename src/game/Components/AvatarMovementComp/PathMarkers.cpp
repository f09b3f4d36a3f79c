/*
 * Puts a symbol on the room's floor layer for each tile of a path, and finds them again by their
 * common name to remove them. Both do nothing while there is no floor layer.
 */
#include "game/Components/AvatarMovementComp/PathMarkers.h"

#include "game/Application/Symbols/Symbols.h"
#include "game/Backend/Configuration/ConfigurationManager.h"
#include "game/QWBackend.h"
#include "game/Renderer/TileBasedRoomDisplay/TileMap.h"
#include "game/astar/AstarPath.h"
#include "runtime/display/MovieClip.h"

namespace game {
namespace {

constexpr const char* MARKER = "Tile1X1Full";

std::shared_ptr<rt::Sprite> floorLayer()
{
    const TileMap* map = TileMap::getInstance();
    // Null while there is no map, or when its origin object isn't a Sprite.
    return map ? std::dynamic_pointer_cast<rt::Sprite>(map->worldZeroPosition) : nullptr;
}

} // namespace

void PathMarkers::show(const astar::AstarPath& path)
{
    const auto layer = floorLayer();
    if (!layer || !QWBackend::configuration() || !QWBackend::configuration()->showDebugTiles()) return;
    for (const astar::Tile& tile : path.toArray()) {
        const auto marker = Symbols::getSymbol(MARKER);
        const rt::Point place = TileMap::getInstance()->tileToWorldPoint(static_cast<int>(tile->getPosition().x),
                                                                         static_cast<int>(tile->getPosition().y));
        // clear finds the markers by this name alone.
        marker->name = MARKER;
        marker->setPosition(place.x, place.y);
        layer->addChild(marker);
    }
}

void PathMarkers::clear()
{
    // The configuration isn't asked here, so markers go even if showing them has been switched off
    // since.
    const auto layer = floorLayer();
    if (!layer) return;
    while (const auto marker = layer->getChildByName(MARKER)) layer->removeChild(marker);
}

} // namespace game
