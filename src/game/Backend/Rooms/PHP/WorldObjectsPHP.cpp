/*
 * Builds the commands that ask for or change what is in a room. Each public method names its
 * action and passes its own fields to build(), which adds the common ones and addresses
 * getWorldObjects.php. Nothing is sent from here: callers such as RoomsManager hand the result to
 * PHPLayer::fetchUrl.
 */
#include "game/Backend/Rooms/PHP/WorldObjectsPHP.h"

namespace game {

// The common fields come first and `more` follows in the order given: buildGetRoomObject yields
// action, username, roomName, objectId.
PHPCommand WorldObjectsPHP::build(const char* action, const std::string& userName, const std::string& roomName,
                                  const FormFields& more)
{
    FormFields fields{{"action", action}, {"username", userName}, {"roomName", roomName}};
    fields.insert(fields.end(), more.begin(), more.end());
    return buildCompleteURL("getWorldObjects.php", std::move(fields));
}

PHPCommand WorldObjectsPHP::buildGetAllRoomData(const std::string& userName, const std::string& roomName)
{
    return build("getRoomData", userName, roomName);
}

PHPCommand WorldObjectsPHP::buildGetRoomObject(const std::string& userName, const std::string& roomName,
                                               const std::string& objectId)
{
    return build("getRoomObject", userName, roomName, {{"objectId", objectId}});
}

// The whole list goes into a single field, however long it is;
// RoomsManager::setDepletablesCreationData cuts long lists up before it calls this.
PHPCommand WorldObjectsPHP::buildSetDepletablesCreationDataUrl(const std::string& userName, const std::string& roomName,
                                                               const rt::Json& made, bool roomGrow)
{
    FormField list("dataArr", made.dump());
    // Of the fields built here only this one carries JSON text, with its quotes, braces and
    // commas, so only this one sets escapeAll.
    list.escapeAll = true;
    return build("setDepletablesCreationData", userName, roomName, {list, {"roomGrow", roomGrow}});
}

PHPCommand WorldObjectsPHP::buildRequestUncoverGloomedCellUrl(const std::string& userName, const std::string& roomName,
                                                              const std::string& cellId)
{
    return build("requestUncoverGloomedCell", userName, roomName, {{"gloomCellId", cellId}});
}

PHPCommand WorldObjectsPHP::buildGetHideoutObjectsUrl(const std::string& userName, const std::string& roomName)
{
    return build("getHideoutObjects", userName, roomName);
}

PHPCommand WorldObjectsPHP::buildGetInteractiveObjectsUrl(const std::string& userName, const std::string& roomName)
{
    return build("getInteractiveObjects", userName, roomName);
}

PHPCommand WorldObjectsPHP::buildGetPrivateRoomObjectsUrl(const std::string& userName, const std::string& roomName,
                                                          bool inTutorial)
{
    return build("getPrivateRoomObjects", userName, roomName, {{"inTutorial", inTutorial}});
}

} // namespace game
