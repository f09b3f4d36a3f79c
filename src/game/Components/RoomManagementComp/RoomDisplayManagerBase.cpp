/*
 * Answers questions about the current room and aims the camera at things in it. Three kinds of
 * coordinates meet here: tiles, world points and points on the stage; the tile map turns tiles
 * into world points and back, and the objects' layer turns stage points into world points. Looking
 * up objects relies on the table in mObjects, which also has those whose art is still loading. For
 * the camera, an id is first made into an area of the world and then handed to one of the camera's
 * ways of showing it.
 */
#include "game/Components/RoomManagementComp/RoomDisplayManagerBase.h"

#include "content/Rooms.h"
#include "game/Application/AppKernel.h"
#include "game/Backend/Configuration/ConfigurationManager.h"
#include "game/Backend/Rooms/Data/InteractiveObjectDesc.h"
#include "game/Backend/Rooms/Data/PrivateRoomObjectDesc.h"
#include "game/Backend/Rooms/Data/RoomData.h"
#include "game/BackendInterfaces/IAuthenticationManager.h"
#include "game/Components/AvatarMovementComp/PlayerDisplayData.h"
#include "game/Components/CharacterComp/CharacterView.h"
#include "game/Components/RoomManagementComp/Fog/GloomManager.h"
#include "game/Controllers/AvatarManager.h"
#include "game/Helpers/TutorialHelper.h"
#include "game/QWBackend.h"
#include "game/Renderer/HWBackground.h"
#include "game/Renderer/HardwareRoomDisplay.h"
#include "game/Renderer/TileBasedRoomDisplay/TileMap.h"
#include "game/utils/GlobalEvents.h"

#include <algorithm>
#include <cmath>
#include <cstdio>
#include <limits>

namespace game {
namespace {

constexpr double TUTORIAL_ROOM_OFFSET = 400; // its interesting part lies further up
constexpr double MARKER_HEIGHT = 80;         // of arrows and labels, in units of the drawing
constexpr double GROUND = 80;                // to be seen in front of people, in the same units

std::string localUser() { return QWBackend::authentication()->getUsername(); }

} // namespace

RoomDisplayManagerBase::RoomDisplayManagerBase() : mGloomManager(std::make_unique<GloomManager>()) {}
RoomDisplayManagerBase::~RoomDisplayManagerBase() = default;

// --- which room

bool RoomDisplayManagerBase::isLocalPlayerPrivateRoom() const
{
    return isLocalPlayerRoom() && currentRoom() == PRIVATE_ROOM_ID;
}

bool RoomDisplayManagerBase::isLocalPlayerRoom() const { return RoomTravel::here().username() == localUser(); }

std::string RoomDisplayManagerBase::getPrivateRoomPlayer() const
{
    // Without room data it counts as not private, and the name is empty.
    const bool isPrivate = currentRoomData() && currentRoomData()->roomName() == PRIVATE_ROOM_ID;
    return isPrivate ? RoomTravel::here().username() : "";
}

const char* RoomDisplayManagerBase::roomType() const
{
    return isLocalPlayerPrivateRoom() ? ROOM_TYPE_PRIVATE_LOCAL : ROOM_TYPE_VENUE;
}

// --- what stands in it

int RoomDisplayManagerBase::getObjectsCountByType(const std::string& type) const
{
    const auto isOpen = [](const Object& object) { return !object->objectUnderGloom(); };
    // Of three objects with one under the gloom, two are counted.
    return static_cast<int>(std::ranges::count_if(getObjectsByType(type), isOpen));
}

bool RoomDisplayManagerBase::isBuildingInRoom(const std::string& itemId) const
{
    return std::ranges::any_of(mObjects.all(), [&](const auto& entry) {
        // The cast gives null for another kind of description, and for none at all, so such
        // objects are passed over. A building still loading counts as being in the room.
        const auto* building = dynamic_cast<const PrivateRoomObjectDesc*>(entry.second->description());
        return building && building->worldItemData()->itemId() == itemId;
    });
}

rt::Owner* RoomDisplayManagerBase::getObject(const std::string& name)
{
    // The two fixed names come before the ids of objects. The caller gets a bare pointer that it
    // doesn't own, null when there is nothing by that name.
    if (name == "LocalPlayer") return localPlayer().get();
    if (name == "Venue") return mBackground.get();
    return getRoomObject(name).get();
}

std::shared_ptr<CharacterView> RoomDisplayManagerBase::localPlayer() const
{
    const auto& player = AppKernel::avatarManager()->localPlayer();
    return player ? player->display : nullptr;
}

std::optional<rt::Point> RoomDisplayManagerBase::placeOnOverlay(const std::string& objectId) const
{
    const Object object = getRoomObject(objectId);
    if (!object) return {};
    return rt::Point{object->x(), object->y()};
}

std::string RoomDisplayManagerBase::localPlayerId() const { return localPlayer() ? localPlayer()->id() : ""; }

void RoomDisplayManagerBase::placeObjectAndNotifyTileMap(DynamicPlacementObject& object)
{
    // The tiles are marked first, so that stepAside() meets the floor as it is with the object on
    // it.
    mObjects.place(object);
    AppKernel::avatarManager()->stepAside();
}

// --- its floor

rt::Point RoomDisplayManagerBase::getWorldRoomPoint(rt::Point tile) const
{
    return tileMap()->tileToWorldPoint(static_cast<int>(tile.x), static_cast<int>(tile.y));
}

rt::Point RoomDisplayManagerBase::closestWalkableTile(const std::vector<rt::Point>& tiles) const
{
    // Needs a local player with a display. His own tile is the answer when none of the given ones
    // is walkable.
    const rt::Point player = tileMap()->worldPointToTile(localPlayer()->x(), localPlayer()->y());
    rt::Point closest = player;
    double shortest = std::numeric_limits<double>::max();
    for (const rt::Point tile : tiles) {
        const double distance = std::hypot(tile.x - player.x, tile.y - player.y);
        // From (10, 10), the tile (13, 14) is 5 away and (10, 12) is 2 away, so the second wins if
        // it is walkable. Of equal ones the first stays. Comparing the distance first spares a
        // look at the tile map.
        if (distance >= shortest || !tileMap()->isWalkableTile(tile)) continue;
        shortest = distance;
        closest = tile;
    }
    return closest;
}

rt::Point RoomDisplayManagerBase::tileAt(rt::Point stage) const
{
    // The layer's own coordinates are the world's, so this takes out the camera's shift and scale.
    const rt::Point world = mScene->objectsLayer->globalToLocal(stage);
    return tileMap()->worldPointToTile(world.x, world.y);
}

bool RoomDisplayManagerBase::isWorldPointInBounds(rt::Point point) const
{
    // worldZero is where the world's origin lies on the background, so the world begins at minus
    // that. A venue 2000 wide with its zero at 1000 reaches from -1000 to 1000.
    const rt::Point zero = HardwareRoomDisplay::instance()->background()->worldZero();
    return rt::Rect{-zero.x, -zero.y, venueSizeRef().x, venueSizeRef().y}.contains(point);
}

rt::Point RoomDisplayManagerBase::clampWorldPoint(rt::Point point) const
{
    const rt::Point zero = HardwareRoomDisplay::instance()->background()->worldZero();
    // In that same venue an x of 1300 becomes 1000.
    return {std::clamp(point.x, -zero.x, venueSizeRef().x - zero.x),
            std::clamp(point.y, -zero.y, venueSizeRef().y - zero.y)};
}

// --- camera

void RoomDisplayManagerBase::setWorldScale(double scale, rt::Point screen, bool skipTutorial)
{
    if (skipTutorial || TutorialHelper::isTutorialComplete()) mCamera.zoom(scale, screen);
}

void RoomDisplayManagerBase::centerDisplay()
{
    // Half of what is left over on each side; negative when the venue is larger than the screen:
    // 1000 against 1600 gives -300.
    rt::Point location{(ConfigurationManager::screenWidth() - venueSizeRef().x) * 0.5,
                       (ConfigurationManager::screenHeight() - venueSizeRef().y) * 0.5};
    if (currentRoom() == content::TUTORIAL_ROOM)
        location.y += TUTORIAL_ROOM_OFFSET;
    else if (inPrivateRoom())
        location = RoomCamera::getBackgroundLocationToCenterLocation(
            getWorldRoomPoint(currentRoomData()->avatarStartPosTile()), 1);
    setWorldScale(1, location);
    // Has to follow the zoom: the position then holds whatever that did, also in the tutorial,
    // when the line above changes nothing.
    mCamera.moveTo(location);
}

// The player, and whoever lives here, as far as the screen has room for them.
void RoomDisplayManagerBase::showStart()
{
    // The tutorial keeps the view that centerDisplay() chose.
    if (currentRoom() == content::TUTORIAL_ROOM) return;
    const auto personOn = [this](rt::Point tile) { return CharacterView::areaAt(getWorldRoomPoint(tile)); };
    rt::Rect people = personOn(currentRoomData()->avatarStartPosTile());
    const auto addIfItFits = [&](const rt::Rect& area) {
        // The area grows with each person who fits. One who is too far off is left out, and those
        // after him still get their chance, so the order of the objects can decide who is seen.
        if (mCamera.hasRoomFor(people.united(area))) people = people.united(area);
    };
    for (const auto& [id, object] : currentRoomData()->objects()) {
        const auto* person = dynamic_cast<const InteractiveObjectDesc*>(object.get());
        if (!person || !person->isCharacter() || !person->alwaysVisible) continue;
        addIfItFits(personOn({double(person->x), double(person->y)}));
    }
    const double ground = GROUND * ConfigurationManager::deviceScaleFactor();
    // Comes last, so that the ground never takes the place of a person.
    addIfItFits({people.x, people.y, people.width, people.height + ground});
    mCamera.revealAtOnce(people);
}

void RoomDisplayManagerBase::focusOnRoomEntity(const std::string& id)
{
    // An id without an area leaves the camera where it is, here and in the two methods below.
    if (const auto area = areaOf(id)) mCamera.slideTo(*area);
}

void RoomDisplayManagerBase::revealRoomEntity(const std::string& id)
{
    if (const auto area = areaOf(id)) mCamera.reveal(*area);
}

void RoomDisplayManagerBase::showRoomEntity(const std::string& id)
{
    if (const auto area = areaOf(id)) mCamera.revealAtOnce(*area);
}

// With room for the arrow or the label above it.
std::optional<rt::Rect> RoomDisplayManagerBase::areaOf(const std::string& id) const
{
    const double marker = MARKER_HEIGHT * ConfigurationManager::deviceScaleFactor();
    int column = 0, row = 0;
    if (const Object object = getRoomObject(id)) {
        const rt::Rect drawn = object->drawnArea();
        const double height = object->isCharacter() ? CharacterView::headHeight() : drawn.height;
        // Measured up from the lower edge: drawn from 100 to 160 with a marker of 80, the area
        // runs from 20 to 160. For a character the head's height replaces that of the drawing.
        return rt::Rect{drawn.x, drawn.bottom() - height - marker, drawn.width, height + marker};
    }
    // An id that no object answers to may name a cell, column first: "3x2" with cells of 10 tiles
    // has its middle at tile (35, 25). Other ids have no area.
    if (std::sscanf(id.c_str(), "%dx%d", &column, &row) != 2) return {};
    const int cell = static_cast<int>(currentRoomData()->cellSize());
    const rt::Point middle = tileMap()->tileToWorldPoint(column * cell + cell / 2, row * cell + cell / 2);
    // On this floor a cell is drawn half as high as it is wide. No room for a marker is added
    // here.
    const double width = cell * ConfigurationManager::TILE_WIDTH(), height = width / 2;
    return rt::Rect{middle.x - width / 2, middle.y - height / 2, width, height};
}

} // namespace game
