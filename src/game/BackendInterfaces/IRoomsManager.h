#pragma once

#include "game/BackendInterfaces/IBaseManager.h"

#include <map>
#include <string>
#include <vector>

namespace rt {
class Json;
}

namespace game {

class InteractiveObjectDesc;
class JoinRoomRequest;
class PrivateRoomObjectData;
class RoomData;

// Rooms and what stands in them.
class IRoomsManager : public virtual IBaseManager {
public:
    // Definitions of a category, or of one definition id.
    virtual std::vector<InteractiveObjectDesc*> getDpeletableDefinitionArray(const std::string& key) const = 0;
    virtual void requestHideoutObjects(const std::string& userName, const std::string& roomName) = 0;
    // Null for a room that the content doesn't know.
    virtual RoomData* getRoomData(const std::string& roomName) = 0;
    virtual std::vector<std::string> getMapRoomList() const = 0;
    virtual void requestRoomInteractiveObjects(const std::string& userName, const std::string& roomName) = 0;
    virtual void requestPrivateRoomObjects(const std::string& userName, const std::string& roomName,
                                           bool inTutorial) = 0;
    virtual JoinRoomRequest requestAllRoomData(const std::string& userName, const std::string& roomName) = 0;
    // The player leaves: a reply that is still to come is about no room any more.
    virtual void forgetRoomRequest() = 0;
    virtual void setDepletablesCreationData(const std::string& userName, const std::string& roomName,
                                            const rt::Json& entries, bool roomGrow) = 0;
    virtual void requestUncoverGloomedCell(const std::string& userName, const std::string& roomName,
                                           const std::string& cellId) = 0;
    using PrivateRoomObjects = std::map<std::string, PrivateRoomObjectData>; // by object id
    // The buildings that stand in this user's safehouse; null when none were received.
    virtual const PrivateRoomObjects* getPrivateRoomObjectsHASHByUsername(const std::string& userName) const = 0;
    virtual void requestUpdateObject(const std::string& roomName, const std::string& objectId) = 0;
    // Of the player's own safehouse.
    virtual bool isCellOpen(const std::string& cellId) const = 0;
};

} // namespace game
