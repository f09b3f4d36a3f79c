/*
 * Turns entering and leaving a room into engagement metrics, and tells Swrve as well when a public
 * venue is entered. Private rooms are told apart by the username, public ones by the room name and
 * by whether their data says arena. The two reports differ: coming into another player's private
 * room sends nothing, but leaving it is reported as VISIT_RIVAL.
 */
#include "game/Components/RoomManagementComp/Entering/RoomMetrics.h"

#include "game/Backend/Rooms/Data/JoinRoomRequest.h"
#include "game/Backend/Rooms/Data/RoomData.h"
#include "game/Backend/Rooms/Data/RoomEnums.h"
#include "game/Backend/SwrveMetrics/SwrveMetricsManager.h"
#include "game/BackendInterfaces/IAuthenticationManager.h"
#include "game/BackendInterfaces/IMetricsManager.h"
#include "game/BackendInterfaces/IRoomsManager.h"
#include "game/Enums/EngagementCatergoris.h"
#include "game/QWBackend.h"

namespace game {
namespace {

bool isOwn(const JoinRoomRequest& room) { return room.username() == QWBackend::authentication()->getUsername(); }

bool isArena(const JoinRoomRequest& room)
{
    // Asked for public rooms alone; the room's data must be there, as the pointer is used at once.
    return QWBackend::rooms()->getRoomData(room.roomName())->roomType() == RoomEnums::ROOM_TYPE_ARENA;
}

const char* venue(const JoinRoomRequest& room)
{
    return isArena(room) ? EngagementCatergoris::ARENA : EngagementCatergoris::VENUE;
}

} // namespace

void reportRoomEntered(const JoinRoomRequest& room, const std::string& otherRoom)
{
    IMetricsManager& metrics = *QWBackend::metrics();
    const char* action = MetricsVenueActionType::ENTER_VENUE;
    if (room.isPrivate()) {
        // An empty string goes out in place of otherRoom here, while leaving does name it.
        if (isOwn(room))
            metrics.sendEngagementMetrics(EngagementCatergoris::MY_PRIVATE_ROOM, room.username(), action, "");
        return;
    }
    metrics.sendEngagementMetrics(venue(room), room.roomName(), action, otherRoom);
    if (!isArena(room)) QWBackend::swrveMetrics()->reportVenueEnter(room.roomName());
}

void reportRoomLeft(const JoinRoomRequest& room, const std::string& otherRoom)
{
    // The private case is tested first, so that venue() never looks up the data of a private room.
    const char* category = !room.isPrivate() ? venue(room)
                           : isOwn(room)     ? EngagementCatergoris::MY_PRIVATE_ROOM
                                             : EngagementCatergoris::VISIT_RIVAL;
    QWBackend::metrics()->sendEngagementMetrics(category, room.isPrivate() ? room.username() : room.roomName(),
                                                MetricsVenueActionType::EXIT_VENUE, otherRoom);
}

} // namespace game
