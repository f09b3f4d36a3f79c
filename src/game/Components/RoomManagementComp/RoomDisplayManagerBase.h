#pragma once

#include "game/Application/IObjectsContainer.h"
#include "game/Backend/Rooms/Data/JoinRoomRequest.h"
#include "game/Components/LootComp/ILootRoom.h"
#include "game/Components/RoomManagementComp/Camera/RoomCamera.h"
#include "game/Components/RoomManagementComp/Entering/RoomScene.h"
#include "game/Renderer/TileBasedRoomDisplay/TileBasedRoomDisplay.h"
#include "game/UIUtilities/IMovieClipContainer.h"
#include "runtime/events/Owner.h"

#include <map>
#include <memory>
#include <string>
#include <vector>

namespace game {

class BaseRoomObject;
class CharacterView;
class DynamicPlacementObject;
class GloomManager;
class RoomData;
class TileMap;
class VisualExtraData;

// The room on the screen as the rest of the game asks about it: which room it is, what stands
// in it and where; and its camera and layers.
class RoomDisplayManagerBase : public rt::Owner,
                               public IMovieClipContainer,
                               public IObjectsContainer,
                               public ILootRoom {
public:
    using Object = std::shared_ptr<DynamicPlacementObject>;
    using ObjectTable = std::map<std::string, Object>;

    static constexpr const char* PRIVATE_ROOM_ID = "Private";
    static constexpr const char* TUTORIAL_ROOM_ID = "TutorialMarrowby";
    static constexpr const char* ROOM_TYPE_PRIVATE_LOCAL = "ROOM_TYPE_PRIVATE_LOCAL"; // the player's safehouse
    static constexpr const char* ROOM_TYPE_VENUE = "ROOM_TYPE_VENUE";

    RoomDisplayManagerBase();
    ~RoomDisplayManagerBase() override;

    // --- which room; empty before the first
    static const std::string& currentRoom() { return mCurrentRoomRequestData.roomName(); }
    // Of the room being entered, already before the old one has gone.
    RoomData* currentRoomData() const { return mCurrentRoomData; }
    bool roomLoaded() const { return mRoomLoaded; }
    bool inPrivateRoom() const { return currentRoom().starts_with(PRIVATE_ROOM_ID); } // anybody's
    bool isLocalPlayerPrivateRoom() const;
    bool isLocalPlayerRoom() const;           // entered by the player as himself
    std::string getPrivateRoomPlayer() const; // the safehouse's owner; empty elsewhere
    const char* roomType() const;

    // --- what stands in it, also while its art is on its way
    // By id, else any one of this visual type; null when there is none.
    Object getRoomObject(const std::string& id) const;
    std::vector<Object> getObjectsByType(const std::string& visualType) const;
    int getObjectsCountByType(const std::string& type) const { return static_cast<int>(getObjectsByType(type).size()); }
    bool isBuildingInRoom(const std::string& itemId) const;
    const ObjectTable& getCurrentRoomObjects() const { return mRoomObjects; }
    rt::Owner* getObject(const std::string& name) override; // also "LocalPlayer" and "Venue"
    const std::shared_ptr<CharacterView>& localPlayer() const { return mLocalPlayer; }
    void addObjectToObjectsLayer(const Object& object); // to be drawn from the next frame on
    void removeObject(const Object& object);            // for good
    void discardObject(const Object& object);           // one that never stood on the floor
    void renameObject(DynamicPlacementObject& object, const std::string& newId);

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
    void notifyTileMap(const DynamicPlacementObject& object, bool walkable);
    // Ends an object's placement: from here on it blocks its tiles, if it is one that does.
    void placeObjectAndNotifyTileMap(DynamicPlacementObject& object);

    // --- camera
    // Does nothing before the tutorial is over, unless told to.
    void setWorldScale(double scale, rt::Point screen = {}, bool skipTutorial = false);
    // Glides to an object, by its id or visual type, or to a gloom cell ("2x3").
    void focusOnRoomEntity(const std::string& id);

    // --- layers, bottom to top; all but the first in the tile map's world
    std::shared_ptr<rt::Sprite> mc() const override { return mBackground; }
    const std::shared_ptr<rt::Sprite>& roomTopLayer() const { return mRoomTopLayer; }
    std::shared_ptr<rt::Sprite> venueOverlayLayer() const override { return mIndicatorsLayer; }

    // --- for loot
    std::string currentRoomName() const override { return currentRoom(); }
    std::optional<rt::Point> placeOnOverlay(const std::string& objectId) const override;
    std::string localPlayerId() const override;

protected:
    void removeFromDrawLists(const Object& object);
    void centerDisplay();

    std::shared_ptr<rt::Sprite> mBackground = std::make_shared<rt::Sprite>();
    std::shared_ptr<rt::Sprite> mRoomTopLayer = std::make_shared<rt::Sprite>();
    std::shared_ptr<rt::Sprite> mIndicatorsLayer = std::make_shared<rt::Sprite>();
    RoomCamera mCamera{mBackground};

    static inline JoinRoomRequest mCurrentRoomRequestData;
    RoomData* mCurrentRoomData = nullptr;
    bool mRoomLoaded = false;

    std::unique_ptr<GloomManager> mGloomManager;
    std::unique_ptr<RoomScene> mScene; // null before the first room

    ObjectTable mRoomObjects; // by id
    std::shared_ptr<CharacterView> mLocalPlayer;
    // What is drawn: characters, what stands above the floor, and everything else.
    TileBasedRoomDisplay::Objects mAvatars, mHeightsObjects, mFloorObjects;
};

} // namespace game
