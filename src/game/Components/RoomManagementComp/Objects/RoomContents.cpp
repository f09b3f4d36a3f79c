/*
 * Fills a room with its player, objects and buildings. newRoom() asks for the room's data and
 * places the local player; the answers arrive as events, and the first that tells of gloom or
 * loaded data starts the one pass over the room's definition. What is created goes through load()
 * and, when ready, onObjectLoaded(), which hands it to the placement or puts it on the tile map.
 * Buildings in private rooms follow by their own events, which create or update them.
 */
#include "game/Components/RoomManagementComp/Objects/RoomContents.h"

#include "game/Application/AppKernel.h"
#include "game/Backend/Items/Data/ItemBuilding.h"
#include "game/Backend/Rooms/Data/InteractiveObjectDesc.h"
#include "game/Backend/Rooms/Data/PrivateRoomObjectDesc.h"
#include "game/Backend/Rooms/Data/RoomData.h"
#include "game/Backend/Rooms/Events/PrivateRoomObjectEvent.h"
#include "game/Backend/Rooms/Events/getRoomOpenCellsEvent.h"
#include "game/BackendInterfaces/IItemsManager.h"
#include "game/BackendInterfaces/IRoomsManager.h"
#include "game/Components/CharacterComp/CharacterView.h"
#include "game/Components/RoomManagementComp/Buildings/BuildingPlacement.h"
#include "game/Components/RoomManagementComp/Buildings/PrivateRoomObject.h"
#include "game/Components/RoomManagementComp/Events/RoomObjectEvent.h"
#include "game/Components/RoomManagementComp/Fog/GloomManager.h"
#include "game/Components/RoomManagementComp/Objects/InteractiveObject.h"
#include "game/Components/RoomManagementComp/RoomDisplayManager.h"
#include "game/Controllers/AvatarManager.h"
#include "game/Controllers/CharacterCustomizationController.h"
#include "game/Enums/CharacterAnimationsTypes.h"
#include "game/QWBackend.h"
#include "game/Renderer/Stage3DReady.h"
#include "game/Renderer/TileBasedRoomDisplay/TileMap.h"
#include "game/utils/GlobalEvents.h"
#include "runtime/loop/Log.h"

namespace game {

RoomContents::RoomContents(RoomDisplayManager& room, BuildingPlacement& placement)
    : mRoom(room), mPlacement(placement), mDepletables(room)
{
}

void RoomContents::init()
{
    using Self = RoomContents;
    mDepletables.init(); // hears of buildings and trees first
    // Only sets a mark; the player's view is built again when the next room loads it.
    GlobalEvents::listen(Stage3DReady::STAGE_3D_READY, this, [this](rt::Event&) { mReloadLocalPlayer = true; });
    IRoomsManager& rooms = *QWBackend::rooms();
    rooms.addEventListener(RoomEvents::ROOM_OPEN_CELLS_NOTIFICATION, this, &Self::onOpenCells);
    rooms.addEventListener(RoomEvents::NEW_PRIVATE_ROOM_OBJECT, this, &Self::onPrivateRoomObject);
    rooms.addEventListener(RoomEvents::UPDATE_PRIVATE_ROOM_OBJECT, this, &Self::onPrivateRoomObject);
    rooms.addEventListener(RoomEvents::ROOM_DATA_LOADED, this, &Self::processObjectsInXML); // no word about gloom
}

void RoomContents::newRoom()
{
    // Both flags must be set before the request for data, since the handlers of its answer test
    // them. mIsDefinitionDone still true from the last room would leave this one empty.
    mIsOpen = true;
    mIsDefinitionDone = false;
    mDepletables.newRoom(mRoom.tileMap()->width(), mRoom.tileMap()->length());
    QWBackend::rooms()->requestAllRoomData(RoomTravel::here().username(), RoomTravel::here().roomName());
    loadLocalPlayer();
}

// The same view goes from room to room.
void RoomContents::loadLocalPlayer()
{
    if (!mRoom.localPlayer() || mReloadLocalPlayer) {
        // The old view is shut down before the new one takes its place, as mRoom.localPlayer()
        // won't lead to it afterwards.
        if (mRoom.localPlayer()) mRoom.localPlayer()->deactivate();
        const auto player = std::make_shared<CharacterView>(CharacterView::LOCAL_PLAYER_ID);
        player->moveStyle = CharacterView::RUN_MOVE_STYLE;
        player->activate();
        // The look may not be known yet; the view is then used without one.
        if (const auto look = AppKernel::characterCustomization()->characterLook().description())
            player->setDesc(*look, CharacterAnimationsTypes::IDLE);
        // Has to come before the add() below, which asks the room for its local player and not for
        // the view made here.
        AppKernel::avatarManager()->initLocalPlayer(player);
        mReloadLocalPlayer = false;
    }
    mRoom.objects().add(mRoom.localPlayer());
}

// Returns null for a description of neither kind, and for an interactive object in somebody else's
// room unless it is depletable. The object returned may still be loading; onObjectLoaded() takes
// over when it is done.
std::shared_ptr<BaseRoomObject> RoomContents::load(const std::shared_ptr<DynamicPlacementObjectDesc>& desc,
                                                   bool isFromStorage)
{
    std::shared_ptr<BaseRoomObject> object;
    if (const auto building = std::dynamic_pointer_cast<PrivateRoomObjectDesc>(desc))
        object = PrivateRoomObject::createObject(*building, isFromStorage);
    else if (const auto interactive = std::dynamic_pointer_cast<InteractiveObjectDesc>(desc))
        if (mRoom.isLocalPlayerRoom() || interactive->depletable != 0)
            object = InteractiveObject::createObject(*interactive);
    if (!object) return nullptr;
    mRoom.objects().load(object, desc, [this](DynamicPlacementObject& loaded) {
        onObjectLoaded(std::static_pointer_cast<BaseRoomObject>(loaded.shared_from_this()));
    });
    return object;
}

void RoomContents::onObjectLoaded(const std::shared_ptr<BaseRoomObject>& object)
{
    // A building that the placement claims is not added to the room here, nor entered in the tile
    // map. The event goes out in both cases.
    if (!mPlacement.takeLoaded(object)) {
        mRoom.objects().add(object);
        mRoom.placeObjectAndNotifyTileMap(*object);
    }
    GlobalEvents::dispatchEvent(RoomObjectEvent(object));
}

void RoomContents::onOpenCells(getRoomOpenCellsEvent& event)
{
    if (!mIsOpen) return;
    // The gloom has to know its open cells before the objects are gone through, because
    // loadFoundBuilding() asks it about tiles.
    mRoom.gloom().onOpenCellsNotification(event.openCells());
    processObjectsInXML(); // some are found beneath the gloom, which is known now
}

void RoomContents::processObjectsInXML()
{
    // Both the open cells and the loaded data lead here, in a room with gloom possibly one after
    // the other. The exchange lets the first through and stops the second, which would create the
    // objects twice.
    if (!mIsOpen || std::exchange(mIsDefinitionDone, true)) return;
    for (const auto& [id, object] : mRoom.currentRoomData()->objects()) {
        const auto desc = std::dynamic_pointer_cast<InteractiveObjectDesc>(object);
        // Entries of other kinds are passed over, and so are objects with depletable above 0.
        if (!desc || desc->depletable > 0) continue;
        if (desc->isHiddenBuilding()) {
            // A hidden building is described as an interactive object but must become a
            // PrivateRoomObject, so it doesn't go through load() with its own description.
            loadFoundBuilding(*desc);
            continue;
        }
        load(desc, false);
        mDepletables.notifyInteractiveObjectCreation(*desc);
    }
}

// It waits under the gloom; once found, the server tells of it.
void RoomContents::loadFoundBuilding(const InteractiveObjectDesc& desc)
{
    // The visualType serves as the item's id here. An unknown id, or an item that is no building,
    // is logged and skipped.
    const auto* item = dynamic_cast<const ItemBuilding*>(QWBackend::items()->getItemById(desc.visualType));
    if (!item) return rt::log("error visual type : " + desc.visualType + " not exists");
    // Once the tile is open, the building comes through onPrivateRoomObject() instead; loading it
    // here too would give the room two.
    if (!mRoom.gloom().isTileUnderGloom(desc.x, desc.y)) return;
    load(std::make_shared<PrivateRoomObjectDesc>(desc.roomName, desc.id, item, desc.dir, desc.x, desc.y), false);
    mDepletables.notifyInteractiveObjectCreation(desc);
}

void RoomContents::onPrivateRoomObject(PrivateRoomObjectEvent& event)
{
    const PrivateRoomObjectData& record = event.object();
    // News of a building may come when the player has just left, to a neighbour's safehouse maybe.
    if (!mIsOpen || !mRoom.inPrivateRoom() || record.username() != RoomTravel::here().username()) return;
    // News of a building that is already there, such as one found beneath the gloom, only updates
    // it, even if the event calls it new.
    auto building = std::dynamic_pointer_cast<PrivateRoomObject>(mRoom.getRoomObject(record.id()));
    // An update for a building the room doesn't have is dropped, since only the event for a new
    // one may create it.
    if (!building && event.type() == RoomEvents::NEW_PRIVATE_ROOM_OBJECT) {
        const auto* item = dynamic_cast<const ItemBuilding*>(QWBackend::items()->getItemById(record.type()));
        // Position and direction come as one string in the record and are taken apart here for the
        // description.
        const VisualExtraData place = VisualExtraData::createFromString(record.visualExtraData());
        if (item)
            building = std::dynamic_pointer_cast<PrivateRoomObject>(
                load(std::make_shared<PrivateRoomObjectDesc>(RoomDisplayManager::currentRoom(), record.id(), item,
                                                             place.dir, place.x, place.y),
                     false));
    }
    // Serves new and known buildings alike. A new one gets its state right after load(), perhaps
    // before its picture is there. It is null if the item was unknown.
    if (building) building->setState(record);
}

} // namespace game
