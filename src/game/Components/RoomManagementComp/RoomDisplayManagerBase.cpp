#include "game/Components/RoomManagementComp/RoomDisplayManagerBase.h"

#include "game/Backend/Configuration/ConfigurationManager.h"
#include "game/Backend/Rooms/Data/PrivateRoomObjectDesc.h"
#include "game/Backend/Rooms/Data/RoomData.h"
#include "game/BackendInterfaces/IAuthenticationManager.h"
#include "game/Components/CharacterComp/CharacterView.h"
#include "game/Components/RoomManagementComp/Events/RoomObjectRemovedEvent.h"
#include "game/Components/RoomManagementComp/Fog/GloomManager.h"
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

std::string localUser() { return QWBackend::authentication()->getUsername(); }

} // namespace

RoomDisplayManagerBase::RoomDisplayManagerBase() : mGloomManager(std::make_unique<GloomManager>())
{
    mCurrentRoomRequestData = {};
}

RoomDisplayManagerBase::~RoomDisplayManagerBase() = default;

// --- which room

bool RoomDisplayManagerBase::isLocalPlayerPrivateRoom() const
{
    return isLocalPlayerRoom() && currentRoom() == PRIVATE_ROOM_ID;
}

bool RoomDisplayManagerBase::isLocalPlayerRoom() const { return mCurrentRoomRequestData.username() == localUser(); }

std::string RoomDisplayManagerBase::getPrivateRoomPlayer() const
{
    const bool isPrivate = mCurrentRoomData && mCurrentRoomData->roomName() == PRIVATE_ROOM_ID;
    return isPrivate ? mCurrentRoomRequestData.username() : "";
}

const char* RoomDisplayManagerBase::roomType() const
{
    return isLocalPlayerPrivateRoom() ? ROOM_TYPE_PRIVATE_LOCAL : ROOM_TYPE_VENUE;
}

// --- what stands in it

RoomDisplayManagerBase::Object RoomDisplayManagerBase::getRoomObject(const std::string& id) const
{
    if (const auto found = mRoomObjects.find(id); found != mRoomObjects.end()) return found->second;
    const auto ofType = getObjectsByType(id);
    return ofType.empty() ? nullptr : ofType.front();
}

std::vector<RoomDisplayManagerBase::Object>
RoomDisplayManagerBase::getObjectsByType(const std::string& visualType) const
{
    std::vector<Object> found;
    for (const auto& [id, object] : mRoomObjects)
        if (object->description() && object->visualType() == visualType) found.push_back(object);
    return found;
}

bool RoomDisplayManagerBase::isBuildingInRoom(const std::string& itemId) const
{
    return std::ranges::any_of(mRoomObjects, [&](const auto& entry) {
        const auto* building = dynamic_cast<const PrivateRoomObjectDesc*>(entry.second->description());
        return building && building->worldItemData()->itemId() == itemId;
    });
}

rt::Owner* RoomDisplayManagerBase::getObject(const std::string& name)
{
    if (name == "LocalPlayer") return mLocalPlayer.get();
    if (name == "Venue") return mBackground.get();
    return getRoomObject(name).get();
}

std::optional<rt::Point> RoomDisplayManagerBase::placeOnOverlay(const std::string& objectId) const
{
    const Object object = getRoomObject(objectId);
    if (!object) return {};
    return rt::Point{object->x(), object->y()};
}

std::string RoomDisplayManagerBase::localPlayerId() const { return mLocalPlayer ? mLocalPlayer->id() : ""; }

void RoomDisplayManagerBase::addObjectToObjectsLayer(const Object& object)
{
    if (object->isCharacter())
        mAvatars.push_back(object);
    else if (object->tileLevel() > 0)
        mHeightsObjects.push_back(object);
    else
        mFloorObjects.push_back(object);
    mRoomObjects[object->id()] = object;
    DynamicPlacementObjectBase::sorted = false;
}

void RoomDisplayManagerBase::removeFromDrawLists(const Object& object)
{
    for (auto* list : {&mAvatars, &mHeightsObjects, &mFloorObjects}) std::erase(*list, object);
    if (mScene) mScene->objectsLayer->removeChild(object.get());
    DynamicPlacementObjectBase::sorted = false;
}

void RoomDisplayManagerBase::removeObject(const Object& given)
{
    const Object object = given; // it may be the table's own
    notifyTileMap(*object, true);
    removeFromDrawLists(object);
    mRoomObjects.erase(object->id());
    GlobalEvents::dispatchEvent(RoomObjectRemovedEvent(object));
    object->terminate();
}

void RoomDisplayManagerBase::discardObject(const Object& given)
{
    const Object object = given;
    removeFromDrawLists(object);
    mRoomObjects.erase(object->id());
    object->terminate();
}

void RoomDisplayManagerBase::renameObject(DynamicPlacementObject& object, const std::string& newId)
{
    auto entry = mRoomObjects.extract(object.id());
    object.replaceId(newId);
    if (entry.empty()) return;
    entry.key() = newId;
    mRoomObjects.insert(std::move(entry));
}

// --- its floor

rt::Point RoomDisplayManagerBase::getWorldRoomPoint(rt::Point tile) const
{
    return tileMap()->tileToWorldPoint(static_cast<int>(tile.x), static_cast<int>(tile.y));
}

rt::Point RoomDisplayManagerBase::closestWalkableTile(const std::vector<rt::Point>& tiles) const
{
    const rt::Point player = tileMap()->worldPointToTile(mLocalPlayer->x(), mLocalPlayer->y());
    rt::Point closest = player;
    double shortest = std::numeric_limits<double>::max();
    for (const rt::Point tile : tiles) {
        const double distance = std::hypot(tile.x - player.x, tile.y - player.y);
        if (distance >= shortest || !tileMap()->isWalkableTile(tile)) continue;
        shortest = distance;
        closest = tile;
    }
    return closest;
}

rt::Point RoomDisplayManagerBase::tileAt(rt::Point stage) const
{
    const rt::Point world = mScene->objectsLayer->globalToLocal(stage);
    return tileMap()->worldPointToTile(world.x, world.y);
}

bool RoomDisplayManagerBase::isWorldPointInBounds(rt::Point point) const
{
    const rt::Point zero = HardwareRoomDisplay::instance()->background()->worldZero();
    return rt::Rect{-zero.x, -zero.y, venueSizeRef().x, venueSizeRef().y}.contains(point);
}

rt::Point RoomDisplayManagerBase::clampWorldPoint(rt::Point point) const
{
    const rt::Point zero = HardwareRoomDisplay::instance()->background()->worldZero();
    return {std::clamp(point.x, -zero.x, venueSizeRef().x - zero.x),
            std::clamp(point.y, -zero.y, venueSizeRef().y - zero.y)};
}

void RoomDisplayManagerBase::notifyTileMap(const DynamicPlacementObject& object, bool walkable)
{
    if (object.tilePoint())
        tileMap()->markWalkable(*object.tilePoint(), object.numWidthTiles(), object.numLengthTiles(), walkable);
}

void RoomDisplayManagerBase::placeObjectAndNotifyTileMap(DynamicPlacementObject& object)
{
    object.objectPlaced();
    notifyTileMap(object, !object.collidable());
}

// --- camera

void RoomDisplayManagerBase::setWorldScale(double scale, rt::Point screen, bool skipTutorial)
{
    if (skipTutorial || TutorialHelper::isTutorialComplete()) mCamera.zoom(scale, screen);
}

void RoomDisplayManagerBase::centerDisplay()
{
    rt::Point location{(ConfigurationManager::screenWidth() - venueSizeRef().x) * 0.5,
                       (ConfigurationManager::screenHeight() - venueSizeRef().y) * 0.5};
    if (currentRoom() == TUTORIAL_ROOM_ID)
        location.y += TUTORIAL_ROOM_OFFSET;
    else if (inPrivateRoom())
        location = RoomCamera::getBackgroundLocationToCenterLocation(
            getWorldRoomPoint(mCurrentRoomData->avatarStartPosTile()), 1);
    setWorldScale(1, location);
    mCamera.moveTo(location);
}

void RoomDisplayManagerBase::focusOnRoomEntity(const std::string& id)
{
    int column = 0, row = 0;
    if (const Object object = getRoomObject(id)) {
        mCamera.slideTo({object->x(), object->y()});
    } else if (std::sscanf(id.c_str(), "%dx%d", &column, &row) == 2) {
        const int cell = static_cast<int>(mCurrentRoomData->cellSize());
        mCamera.slideTo(tileMap()->tileToWorldPoint(column * cell + cell / 2, row * cell + cell / 2));
    }
}

} // namespace game
