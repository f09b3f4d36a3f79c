#pragma once

#include "game/Backend/BaseManager.h"
#include "game/Backend/Rooms/Data/JoinRoomRequest.h"
#include "game/BackendInterfaces/IRoomsManager.h"

namespace game {

// Stand-in.
class RoomsManager : public BaseManager, public IRoomsManager {
public:
    std::vector<InteractiveObjectDesc*> getDpeletableDefinitionArray(const std::string& key) const override
    {
        return {};
    }
    void requestHideoutObjects(const std::string& userName, const std::string& roomName) override {}
    RoomData* getRoomData(const std::string& roomName) override { return {}; }
    std::vector<std::string> getMapRoomList() const override { return {}; }
    void requestRoomInteractiveObjects(const std::string& userName, const std::string& roomName) override {}
    void requestPrivateRoomObjects(const std::string& userName, const std::string& roomName, bool inTutorial) override
    {
    }
    JoinRoomRequest requestAllRoomData(const std::string& userName, const std::string& roomName) override { return {}; }
    void setDepletablesCreationData(const std::string& userName, const std::string& roomName, const rt::Json& entries,
                                    bool roomGrow) override
    {
    }
    void requestUncoverGloomedCell(const std::string& userName, const std::string& roomName,
                                   const std::string& cellId) override
    {
    }
    const std::map<std::string, PrivateRoomObjectData*>*
    getPrivateRoomObjectsHASHByUsername(const std::string& userName) const override
    {
        return {};
    }
    void requestUpdateObject(const std::string& roomName, const std::string& objectId) override {}
    bool isCellOpen(const std::string& cellId) const override { return {}; }
};

} // namespace game
