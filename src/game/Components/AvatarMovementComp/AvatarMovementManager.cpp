/*
 * Walks characters towards their targets, one step a frame. gotoTarget turns the character's
 * position and target into tiles and asks the TileMap for a path; the answer puts the shortened
 * path into the character and the character into mMovingCharacters. From then on onEnterFrame
 * steps each entry along its path until no point is left, then raises the event. Whoever is in
 * that map must have a path, so the path is set before the entry is made and taken away together
 * with it.
 */
#include "game/Components/AvatarMovementComp/AvatarMovementManager.h"

#include "game/Backend/Configuration/ConfigurationManager.h"
#include "game/Components/AvatarMovementComp/PathMarkers.h"
#include "game/Components/AvatarMovementComp/PlayerDisplayData.h"
#include "game/Components/AvatarMovementComp/ReachedTargetEvent.h"
#include "game/Components/CharacterComp/CharacterView.h"
#include "game/Renderer/TileBasedRoomDisplay/TileMap.h"
#include "game/UIUtilities/TimeManager.h"
#include "game/utils/GlobalEvents.h"

#include <cmath>
#include <numbers>
#include <vector>

namespace game {
namespace {

constexpr const char* FREE_WALKING = "FREE_WALKING";
constexpr int FARTHEST_TILE = 999;

} // namespace

AvatarMovementManager::AvatarMovementManager()
{
    GlobalEvents::addEventListener("enterFrame", this, &AvatarMovementManager::onEnterFrame);
}

void AvatarMovementManager::terminate()
{
    GlobalEvents::removeEventListener("enterFrame", this, &AvatarMovementManager::onEnterFrame);
    mMovingCharacters.clear();
    mOnPathNotFoundCB = nullptr;
}

void AvatarMovementManager::clearAll() { mMovingCharacters.clear(); }

void AvatarMovementManager::gotoTarget(const Player& player)
{
    TileMap& map = *TileMap::getInstance();
    rt::Point start = map.worldPointToTile(player->positionX(), player->positionY());
    const rt::Point end = map.worldPointToTile(player->target.x, player->target.y);
    // A character can stand on a tile that isn't walkable, so the search begins at a walkable one
    // nearby.
    if (!map.isWalkableTile(start)) start = findClosestStartPoint(start);
    if (!map.isWalkableTile(end) || start == end) return reachTarget(player);

    PathMarkers::clear();
    map.getPath(
        start, end, this,
        [this, player](const astar::AstarEvent& found) {
            // The character may have left the room by the time the answer comes.
            if (!player->movableObject) return;
            astar::AstarPath path = found.getPath();
            PathMarkers::show(path);
            // Only the points where the way bends need to stay, since step walks straight from one
            // to the next.
            player->path = TileMap::getInstance()->removeUnnecessaryPointsFromPath(path);
            PathMarkers::show(*player->path);
            // The id is the key, so a new way replaces the one being walked.
            mMovingCharacters[player->id()] = player;
        },
        [this, player](const astar::AstarEvent&) {
            if (mOnPathNotFoundCB) mOnPathNotFoundCB(player->id());
            reachTarget(player);
        });
}

void AvatarMovementManager::reachTarget(const Player& player) { dispatchEvent(ReachedTargetEvent(player)); }

void AvatarMovementManager::onEnterFrame()
{
    // This has to come first: step reads the position through movableObject. Those who left get no
    // event.
    std::erase_if(mMovingCharacters, [](const auto& entry) { return !entry.second->movableObject; });
    // Arrivals are only collected here, because erasing the current entry would break the loop
    // over the map.
    std::vector<Player> arrived;
    for (const auto& [id, player] : mMovingCharacters) {
        // In another state the entry and its path stay, and the walk goes on once the state allows
        // it.
        if (!player->state.empty() && player->state != FREE_WALKING) continue;
        if (player->path->hasNext())
            step(*player);
        else
            arrived.push_back(player);
    }
    // Those who hear of it may send anybody on the next walk.
    for (const Player& player : arrived) {
        player->path.reset();
        mMovingCharacters.erase(player->id());
    }
    for (const Player& player : arrived) {
        player->display->setAnimation("IDLE_LEFT_DOWN");
        reachTarget(player);
    }
}

void AvatarMovementManager::step(PlayerDisplayData& player) const
{
    TileMap& map = *TileMap::getInstance();
    const astar::Tile next = player.path->peek();
    const rt::Point corner = map.tileToWorldPoint(next->getPosition().x, next->getPosition().y);
    const double dx = corner.x - player.positionX();
    // The feet aim a fifth of a tile's width below the tile's point.
    const double dy = corner.y + ConfigurationManager::TILE_WIDTH() / 5.0 - player.positionY();
    const double distance = std::hypot(dx, dy);
    // At 150 pixels a second and 0.04 seconds a frame this is 6 pixels.
    const double length = player.display->speed() * TimeManager::ellapsedTime();
    player.direction = distance > 0 ? rt::Point{dx / distance, dy / distance} : rt::Point{};
    // A step that would overshoot isn't taken. The point is dropped, the character stays put for
    // this frame, and the next frame heads for the following point.
    if (distance == 0 || length > distance) {
        player.path->getNext();
        return;
    }
    player.display->setAnimation(player.display->moveStyle + headingSuffix(player.direction));
    player.setPosition(
        {player.positionX() + player.direction.x * length, player.positionY() + player.direction.y * length});
    player.movableObject->setTilePoint(map.worldPointToTile(player.positionX(), player.positionY()));
}

const char* AvatarMovementManager::headingSuffix(rt::Point direction)
{
    // Clockwise from straight down, in whole degrees from 1 to 360.
    double angle = std::atan2(direction.x, direction.y) * 180 / std::numbers::pi;
    if (angle < 0) angle += 360;
    // Left (-1, 0) gives -90, then 270, and so 90; straight down gives 0 and so 360.
    const double heading = std::ceil(360 - angle);

    struct Sector {
        double from, to;
        const char* suffix;
    };
    // Borders belong to two sectors and the first in the list wins: 160 is _LEFT_UP, 75 is
    // _LEFT_DOWN. Headings below 20 or above 340 match none and are _DOWN, as is a direction of
    // zero length.
    static constexpr Sector SECTORS[] = {{105, 160, "_LEFT_UP"}, {160, 200, "_UP"},         {200, 255, "_RIGHT_UP"},
                                         {255, 285, "_RIGHT"},   {285, 340, "_RIGHT_DOWN"}, {20, 75, "_LEFT_DOWN"},
                                         {75, 105, "_LEFT"}};
    for (const Sector& sector : SECTORS)
        if (heading >= sector.from && heading <= sector.to) return sector.suffix;
    return "_DOWN";
}

rt::Point AvatarMovementManager::findClosestStartPoint(rt::Point start)
{
    constexpr double EIGHTH = std::numbers::pi / 4;
    const TileMap& map = *TileMap::getInstance();
    // Circles grow by one tile, and each is tried in steps of 45 degrees. From (5, 5) with radius
    // 1, 45 degrees gives (5.7, 5.7), rounded up to (6, 6).
    for (int radius = 1; radius <= FARTHEST_TILE; ++radius) {
        for (double angle = 0; angle < 2 * std::numbers::pi; angle += EIGHTH) {
            const rt::Point tile{std::ceil(start.x + radius * std::cos(angle)),
                                 std::ceil(start.y + radius * std::sin(angle))};
            if (map.isWalkableTile(tile)) return tile;
        }
    }
    return start;
}

} // namespace game
