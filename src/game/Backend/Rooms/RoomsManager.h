#pragma once

#include "game/Backend/BaseManager.h"
#include "game/Backend/Rooms/Data/JoinRoomRequest.h"
#include "game/Backend/Rooms/Data/PrivateRoomObjectData.h"
#include "game/BackendInterfaces/IRoomsManager.h"

#include <pugixml.hpp>

#include <deque>
#include <memory>
#include <optional>
#include <set>

namespace game {

class getDepletableCreateOrderMessage;
class getInteractiveObjectsMessage;
class getPrivateRoomObjectsMessage;
class getRoomDataMessage;
class getRoomObjectMessage;
class getRoomOpenCellsMessage;
class updateInteractiveObjectsMessage;

// The rooms of the world, and the way to the server for what the player finds and changes in
// them. A reply about a room comes out as one event for each thing in it.
class RoomsManager : public BaseManager, public IRoomsManager {
public:
    RoomsManager();
    ~RoomsManager() override;

    std::vector<InteractiveObjectDesc*> getDpeletableDefinitionArray(const std::string& key) const override;
    RoomData* getRoomData(const std::string& roomName) override;
    std::vector<std::string> getMapRoomList() const override { return mMapRooms; }

    void requestHideoutObjects(const std::string& userName, const std::string& roomName) override;
    void requestRoomInteractiveObjects(const std::string& userName, const std::string& roomName) override;
    void requestPrivateRoomObjects(const std::string& userName, const std::string& roomName, bool inTutorial) override;
    JoinRoomRequest requestAllRoomData(const std::string& userName, const std::string& roomName) override;
    void forgetRoomRequest() override { mLastRoomRequest.reset(); }
    void requestUpdateObject(const std::string& roomName, const std::string& objectId) override;
    void setDepletablesCreationData(const std::string& userName, const std::string& roomName, const rt::Json& entries,
                                    bool roomGrow) override;

    void requestUncoverGloomedCell(const std::string& userName, const std::string& roomName,
                                   const std::string& cellId) override;
    bool isCellOpen(const std::string& cellId) const override;
    // By the player, since he has last come home.
    bool wasCellCleared(const std::string& cellId) const { return mClearedCells.contains(cellId); }

    const PrivateRoomObjects* getPrivateRoomObjectsHASHByUsername(const std::string& userName) const override;
    // The player has put a building into his safehouse, or finished it; the server's word follows.
    void notePrivateRoomObject(const std::string& objectId, const std::string& type, int level);
    // It no longer stands there.
    void forgetPrivateRoomObject(const std::string& objectId);
    // The player works on the building: news of it that are still under way are old.
    void overtakeNews(const std::string& objectId) { mAwaitedNews.erase(objectId); }

    void handle_getRoomData(const getRoomDataMessage& reply);
    // Comes with the login: goals ask about the safehouse wherever the player is.
    void handle_loadSafehouse(const getRoomDataMessage& reply);
    void handle_getRoomOpenCells(const getRoomOpenCellsMessage& reply);
    void handle_getInteractiveObjects(const getInteractiveObjectsMessage& reply);
    void handle_updateInteractiveObjects(const updateInteractiveObjectsMessage& reply) {}
    void handle_getPrivateRoomObjects(const getPrivateRoomObjectsMessage& reply);
    void handle_getDepletableCreateOrder(const getDepletableCreateOrderMessage& reply);
    void handle_getRoomObject(const getRoomObjectMessage& reply);

protected:
    void onInitManager() override;

private:
    // The root; none when the file is missing or broken, which is reported.
    pugi::xml_node readFile(const char* path);
    void readDepletables(pugi::xml_node list);
    void keepOwnOpenCells(const std::string& roomName, const rt::Json& cells);
    int cellsBought(const RoomData& room) const;
    bool isOwn(const PrivateRoomObjectData& building) const;
    bool keep(const PrivateRoomObjectData& building);

    // Rooms and definitions point into these.
    std::vector<std::shared_ptr<const pugi::xml_document>> mFiles;
    struct Room {
        pugi::xml_node element;
        std::unique_ptr<RoomData> data; // made when somebody asks for the room
    };
    std::map<std::string, Room> mRooms;
    std::vector<std::unique_ptr<InteractiveObjectDesc>> mDepletables;
    std::map<std::string, std::vector<InteractiveObjectDesc*>> mDepletablesByKey; // category or id
    std::vector<std::string> mMapRooms;

    std::optional<JoinRoomRequest> mLastRoomRequest;
    std::deque<JoinRoomRequest> mAwaitedRooms;                     // answers come in this order
    std::map<std::string, std::set<std::string>> mOwnOpenCells;    // of the player's rooms, by room name
    std::set<std::string> mClearedCells;                           // of the safehouse, beside those above
    std::map<std::string, PrivateRoomObjects> mPrivateRoomObjects; // by owner
    std::set<std::string> mAwaitedNews;                            // own buildings that the server is asked about
    std::set<std::string> mPutAway;                                // own buildings that were stored or sold
};

} // namespace game
