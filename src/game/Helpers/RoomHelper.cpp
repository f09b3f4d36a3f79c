/*
 * Follows the player's moves through global events and writes the last two rooms into the user
 * data. init() hooks up a listener object whose handlers filter the events and pass a room name to
 * saveLastRoom(), which shifts the old name back by one before it stores the new one and saves.
 * The readers take the names from the same user data.
 */
#include "game/Helpers/RoomHelper.h"

#include "game/Backend/UserStorage/UserStorage.h"
#include "game/BackendInterfaces/IRoomData.h"
#include "game/BackendInterfaces/IRoomsManager.h"
#include "game/Events/RequestEnterPrivateRoomEvent.h"
#include "game/Events/RequestEnterRoomEvent.h"
#include "game/Helpers/MapHelper.h"
#include "game/QWBackend.h"
#include "game/utils/GlobalEvents.h"

namespace game {
namespace {

constexpr const char* LAST = "LAST_ROOM_VISITED";
constexpr const char* BEFORE_LAST = "ROOM_BEFORE_LAST_ROOM";

std::string storedRoom(const char* key)
{
    // An entry that is not text gives the default room, so a new player has one too.
    const rt::Json& room = QWBackend::userStorage()->userData()[key];
    return room.isText() ? room.asText() : RoomHelper::DEFAULT_ROOM;
}

class RoomNotes : public rt::Owner {
public:
    void onRoom(RequestEnterRoomEvent& event)
    {
        // The way back leads past a boss.
        const IRoomData* room = event.room();
        if (room && !room->bossRoom()) note(room->roomName());
    }
    void onPrivateRoom() { note(content::HOME); }

private:
    static void note(const std::string& room)
    {
        // Entering the same room twice in a row must not shift: with last B and before-last A, B
        // again would leave B in both.
        if (RoomHelper::lastRoomVisited() != room) RoomHelper::saveLastRoom(room);
    }
};

} // namespace

void RoomHelper::init()
{
    // Static, since the listeners go on using its address after init() returns.
    static RoomNotes notes;
    GlobalEvents::addEventListener(RequestEnterRoomEvent::REQUEST_ENTER_ROOM, &notes, &RoomNotes::onRoom);
    GlobalEvents::addEventListener(RequestEnterPrivateRoomEvent::REQUEST_ENTER_PRIVATE_ROOM, &notes,
                                   &RoomNotes::onPrivateRoom);
}

std::string RoomHelper::lastRoomVisited() { return storedRoom(LAST); }
std::string RoomHelper::roomBeforeLastRoom() { return storedRoom(BEFORE_LAST); }

RoomData* RoomHelper::openRoom(const std::string& name)
{
    return QWBackend::rooms()->getRoomData(MapHelper::isDistrictLocked(name) ? DEFAULT_ROOM : name);
}

void RoomHelper::saveLastRoom(const std::string& room)
{
    rt::Json& data = QWBackend::userStorage()->userData();
    if (data.has(LAST)) data.set(BEFORE_LAST, data[LAST]);
    data.set(LAST, room);
    QWBackend::userStorage()->saveUserData();
}

} // namespace game
