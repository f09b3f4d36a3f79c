/*
 * Offers one static builder for each question or change that concerns a room's contents. The
 * builders keep no state, so they can be called in any order. Each returns a command that does
 * nothing until it is passed to PHPLayer::fetchUrl.
 */
#pragma once

#include "game/Backend/PHPBaseURLBuilder.h"
#include "runtime/data/Json.h"

namespace game {

// Commands about what is in a room.
class WorldObjectsPHP : public PHPBaseURLBuilder {
public:
    static PHPCommand buildGetAllRoomData(const std::string& userName, const std::string& roomName);
    // RoomsManager::requestUpdateObject uses this for a single building of the player's own.
    static PHPCommand buildGetRoomObject(const std::string& userName, const std::string& roomName,
                                         const std::string& objectId);
    // `made`: a list of {"id", "x", "y", "dir", "type", "depletable_cat"}.
    static PHPCommand buildSetDepletablesCreationDataUrl(const std::string& userName, const std::string& roomName,
                                                         const rt::Json& made, bool roomGrow = false);
    // The cell id goes out as the caller gives it, without being parsed or checked.
    static PHPCommand buildRequestUncoverGloomedCellUrl(const std::string& userName, const std::string& roomName,
                                                        const std::string& cellId);
    static PHPCommand buildGetHideoutObjectsUrl(const std::string& userName, const std::string& roomName);
    static PHPCommand buildGetInteractiveObjectsUrl(const std::string& userName, const std::string& roomName);
    static PHPCommand buildGetPrivateRoomObjectsUrl(const std::string& userName, const std::string& roomName,
                                                    bool inTutorial);

private:
    // Without `more` the command has just the three common fields, which is enough for those that
    // need only a user and a room.
    static PHPCommand build(const char* action, const std::string& userName, const std::string& roomName,
                            const FormFields& more = {});
};

} // namespace game
