#pragma once

#include "game/Application/IObjectsContainer.h"
#include "game/Components/LootComp/ILootRoom.h"
#include "game/Components/RoomManagementComp/Camera/RoomCamera.h"
#include "game/Components/RoomManagementComp/Entering/RoomScene.h"
#include "game/Components/RoomManagementComp/Entering/RoomTravel.h"
#include "game/Components/RoomManagementComp/Objects/RoomObjects.h"
#include "game/UIUtilities/IMovieClipContainer.h"
#include "runtime/events/Owner.h"

#include <memory>
#include <string>
#include <vector>

namespace game {

class GloomManager;

// The room on the screen as the rest of the game asks about it: which room it is, what stands
// in it and where; and its camera and layers.
class RoomDisplayManagerBase : public rt::Owner,
                               public IMovieClipContainer,
                               public IObjectsContainer,
                               public ILootRoom {
public:
    using Object = RoomObjects::Object;

    static constexpr const char* PRIVATE_ROOM_ID = JoinRoomRequest::PRIVATE_ROOM_ID;
    static constexpr const char* ROOM_TYPE_PRIVATE_LOCAL = "ROOM_TYPE_PRIVATE_LOCAL"; // the player's safehouse
    static constexpr const char* ROOM_TYPE_VENUE = "ROOM_TYPE_VENUE";

    RoomDisplayManagerBase();
    ~RoomDisplayManagerBase() override;

    // --- which room; empty before the first
    static const std::string& currentRoom() { return RoomTravel::here().roomName(); }
    // Of the room being entered, already before the old one has gone.
    RoomData* currentRoomData() const { return mTravel.room(); }
    bool roomLoaded() const { return mTravel.isComplete(); }
    bool inPrivateRoom() const { return RoomTravel::here().isPrivate(); } // anybody's
    bool isLocalPlayerPrivateRoom() const;
    bool isLocalPlayerRoom() const;           // entered by the player as himself
    std::string getPrivateRoomPlayer() const; // the safehouse's owner; empty elsewhere
    const char* roomType() const;

    // --- what stands in it, also while its art is on its way
    RoomObjects& objects() { return mObjects; }
    Object getRoomObject(const std::string& id) const { return mObjects.find(id); }
    std::vector<Object> getObjectsByType(const std::string& type) const { return mObjects.ofType(type); }
    int getObjectsCountByType(const std::string& type) const; // what waits under the gloom is nobody's yet
    const RoomObjects::Table& getCurrentRoomObjects() const { return mObjects.all(); }
    bool isBuildingInRoom(const std::string& itemId) const;
    rt::Owner* getObject(const std::string& name) override; // also "LocalPlayer" and "Venue"
    std::shared_ptr<CharacterView> localPlayer() const;     // null before the first room
    void addObjectToObjectsLayer(const Object& object) { mObjects.add(object); }
    void removeObject(const Object& object) { mObjects.remove(object); }
    void notifyTileMap(const DynamicPlacementObject& object, bool walkable) { mObjects.markTiles(object, walkable); }
    void placeObjectAndNotifyTileMap(DynamicPlacementObject& object);

    // --- its floor
    const std::shared_ptr<TileMap>& tileMap() const { return mScene->tileMap; }
    TileBasedRoomDisplay* roomDisplay() const { return mScene->display.get(); }
    GloomManager& gloom() const { return *mGloomManager; }
    rt::Point getWorldRoomPoint(rt::Point tile) const;
    rt::Point tileAt(rt::Point stage) const; // beneath a point of the stage
    // Of these tiles the one nearest to the player; the player's own when none can be walked on.
    rt::Point closestWalkableTile(const std::vector<rt::Point>& tiles) const;
    bool isWorldPointInBounds(rt::Point point) const;
    rt::Point clampWorldPoint(rt::Point point) const;
    rt::Point venueSizeRef() const { return mScene->size; } // in pixels

    // --- camera
    // Does nothing before the tutorial is over, unless told to.
    void setWorldScale(double scale, rt::Point screen = {}, bool skipTutorial = false);
    // Glides to an object, by its id or visual type, or to a gloom cell ("2x3").
    void focusOnRoomEntity(const std::string& id);
    void revealRoomEntity(const std::string& id); // moves no further than it takes
    void showRoomEntity(const std::string& id);   // the same at once

    // --- layers, bottom to top; all but the first in the tile map's world
    std::shared_ptr<rt::Sprite> mc() const override { return mBackground; }
    const std::shared_ptr<rt::Sprite>& roomTopLayer() const { return mRoomTopLayer; }
    std::shared_ptr<rt::Sprite> venueOverlayLayer() const override { return mIndicatorsLayer; }

    // --- for loot
    std::string currentRoomName() const override { return currentRoom(); }
    std::optional<rt::Point> placeOnOverlay(const std::string& objectId) const override;
    std::string localPlayerId() const override;

protected:
    void centerDisplay();
    void showStart();                                            // where the player comes in
    std::optional<rt::Rect> areaOf(const std::string& id) const; // that the camera should show

    std::shared_ptr<rt::Sprite> mBackground = std::make_shared<rt::Sprite>();
    std::shared_ptr<rt::Sprite> mRoomTopLayer = std::make_shared<rt::Sprite>();
    std::shared_ptr<rt::Sprite> mIndicatorsLayer = std::make_shared<rt::Sprite>();
    RoomCamera mCamera{mBackground};

    RoomTravel mTravel;
    RoomObjects mObjects;
    std::unique_ptr<GloomManager> mGloomManager;
    std::unique_ptr<RoomScene> mScene; // null before the first room
};

} // namespace game
