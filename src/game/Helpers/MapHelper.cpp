/*
 * Decides whether a district is closed to the player, by level or by an unfinished quest, and
 * sends him there or to the navigation window. Both lock checks read the room's data by name and
 * treat an unknown room as locked. Travelling only dispatches global events; entering the room is
 * left to their listeners.
 */
#include "game/Helpers/MapHelper.h"

#include "game/Backend/Configuration/ConfigurationManager.h"
#include "game/Backend/Error/ErrorManager.h"
#include "game/Backend/Rooms/Data/RoomData.h"
#include "game/BackendInterfaces/IQuest.h"
#include "game/BackendInterfaces/IQuestsManager.h"
#include "game/BackendInterfaces/IRoomsManager.h"
#include "game/BackendInterfaces/IUserLevelManager.h"
#include "game/Events/RequestEnterRoomEvent.h"
#include "game/Events/WindowOpenEvent.h"
#include "game/QWBackend.h"
#include "game/utils/GlobalEvents.h"

namespace game {

bool MapHelper::isDistrictLevelLocked(const std::string& roomName)
{
    const RoomData* room = QWBackend::rooms()->getRoomData(roomName);
    // The minimum level itself is enough: a room of level 5 is locked at level 4 and open at 5.
    return !room || static_cast<int>(room->minLevel()) > QWBackend::userLevel()->userLevel();
}

bool MapHelper::isDistrictQuestLocked(const std::string& roomName)
{
    const RoomData* room = QWBackend::rooms()->getRoomData(roomName);
    if (!room) return true;
    const std::string& questId = room->dependsQuest();
    if (questId.empty()) return false;
    if (const IQuest* quest = QWBackend::quests()->getQuestByID(questId)) return !quest->isComplete();
    const ConfigurationManager& configuration = *QWBackend::configuration();
    // A quest that can't be found keeps the room locked in every build, but is reported only in
    // debug and QA ones.
    if (configuration.isDebug() || configuration.isQA())
        QWBackend::error()->reportError(ErrorManager::SEVERITY_ERROR, "quests not exists :" + questId);
    return true;
}

void MapHelper::travelTo(const std::string& roomName)
{
    if (isDistrictLocked(roomName))
        GlobalEvents::dispatchEvent(WindowOpenEvent(WindowOpenEvent::ON_NAVIGATION_WINDOW_OPEN));
    else
        GlobalEvents::dispatchEvent(RequestEnterRoomEvent(RequestEnterRoomEvent::REQUEST_ENTER_ROOM,
                                                          QWBackend::rooms()->getRoomData(roomName)));
}

} // namespace game
