/*
 * Opens the world map in a modal window when the navigation window event is dispatched, and
 * carries out what the map's view asks for. The view is built on the first opening and kept, so a
 * later one only activates it again, and closing the window deactivates it. A chosen room closes
 * the map and goes out as a global event for others to act on.
 */
#include "game/Components/MapComp/Map.h"

#include "game/Application/AppKernel.h"
#include "game/Backend/Configuration/ConfigurationManager.h"
#include "game/Backend/Rooms/Data/RoomData.h"
#include "game/BackendInterfaces/IRoomsManager.h"
#include "game/Components/MapComp/MapUI.h"
#include "game/Components/RoomManagementComp/RoomDisplayManager.h"
#include "game/Events/RequestEnterRoomEvent.h"
#include "game/Events/WindowOpenEvent.h"
#include "game/QWBackend.h"
#include "game/utils/GlobalEvents.h"
#include "runtime/display/MovieClip.h"

namespace game {

Map::Map() { GlobalEvents::addEventListener(WindowOpenEvent::ON_NAVIGATION_WINDOW_OPEN, this, &Map::open); }
Map::~Map() = default;

std::shared_ptr<rt::Sprite> Map::mc() const { return mView ? mView->mc() : nullptr; }

void Map::open()
{
    // The room list is fetched once, together with the view, and reused at later openings.
    if (!mView) {
        mView = std::make_unique<MapUI>(*this);
        mMapRooms = QWBackend::rooms()->getMapRoomList();
    }
    mWindow.create(std::dynamic_pointer_cast<rt::MovieClip>(mView->mc()));
    mWindow.onClosed([this] { mView->deactivate(); });
    mWindow.open({.closesOnTapOut = !ConfigurationManager::isIPhone()});
    const RoomData* room = AppKernel::room() ? AppKernel::room()->currentRoomData() : nullptr;
    mView->activate(mMapRooms, room ? room->roomName() : "");
}

void Map::closeNavigationWindow() { mWindow.close(); }

void Map::navigateToRoom(const std::string& roomName)
{
    closeNavigationWindow();
    // A name without room data closes the map and requests nothing.
    if (RoomData* room = QWBackend::rooms()->getRoomData(roomName))
        GlobalEvents::dispatchEvent(RequestEnterRoomEvent(RequestEnterRoomEvent::REQUEST_ENTER_ROOM, room));
}

} // namespace game
