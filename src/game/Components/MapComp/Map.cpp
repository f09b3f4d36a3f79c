#include "game/Components/MapComp/Map.h"

#include "game/Application/AppKernel.h"
#include "game/Backend/Configuration/ConfigurationManager.h"
#include "game/Backend/Rooms/Data/RoomData.h"
#include "game/BackendInterfaces/IRoomsManager.h"
#include "game/Components/MapComp/MapUI.h"
#include "game/Components/RoomManagementComp/RoomDisplayManager.h"
#include "game/Controllers/SoundController.h"
#include "game/Events/RequestEnterRoomEvent.h"
#include "game/Events/WindowOpenEvent.h"
#include "game/QWBackend.h"
#include "game/UIUtilities/ModalDialogs/ModalDialogsManager.h"
#include "game/utils/GlobalEvents.h"

namespace game {

Map::Map() { GlobalEvents::addEventListener(WindowOpenEvent::ON_NAVIGATION_WINDOW_OPEN, this, &Map::open); }
Map::~Map() = default;

std::shared_ptr<rt::Sprite> Map::mc() const { return mView ? mView->mc() : nullptr; }

void Map::open()
{
    if (!mView) {
        mView = std::make_unique<MapUI>(*this);
        mMapRooms = QWBackend::rooms()->getMapRoomList();
    }
    std::function<void()> onTapOut;
    if (!ConfigurationManager::isIPhone()) onTapOut = [this] { closeNavigationWindow(); };
    ModalDialogsManager::addModalWindow(mView->mc(), true, std::move(onTapOut));
    const RoomData* room = AppKernel::room() ? AppKernel::room()->currentRoomData() : nullptr;
    mView->activate(mMapRooms, room ? room->roomName() : "");
    SoundController::playSoundEffect(SoundController::SFX_WINDOW_OPEN);
}

void Map::closeNavigationWindow()
{
    mView->deactivate();
    ModalDialogsManager::removeModalWindow(mView->mc());
}

void Map::navigateToRoom(const std::string& roomName)
{
    closeNavigationWindow();
    if (RoomData* room = QWBackend::rooms()->getRoomData(roomName))
        GlobalEvents::dispatchEvent(RequestEnterRoomEvent(RequestEnterRoomEvent::REQUEST_ENTER_ROOM, room));
}

} // namespace game
