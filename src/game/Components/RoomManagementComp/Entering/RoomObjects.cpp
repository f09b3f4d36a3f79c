// What the room view makes of a room's definition and of the server's word about the room, and
// when the room counts as entered.
#include "game/Backend/Items/Data/ItemBuilding.h"
#include "game/Backend/Rooms/Data/InteractiveObjectDesc.h"
#include "game/Backend/Rooms/Data/PrivateRoomObjectDesc.h"
#include "game/Backend/Rooms/Data/RoomData.h"
#include "game/Backend/Rooms/Events/PrivateRoomObjectEvent.h"
#include "game/Backend/Rooms/Events/RoomEvent.h"
#include "game/Backend/Rooms/Events/getRoomOpenCellsEvent.h"
#include "game/BackendInterfaces/IErrorManager.h"
#include "game/BackendInterfaces/IItemsManager.h"
#include "game/Components/CharacterComp/CharacterView.h"
#include "game/Components/RoomManagementComp/Buildings/BuildingPlacement.h"
#include "game/Components/RoomManagementComp/Buildings/PrivateRoomObject.h"
#include "game/Components/RoomManagementComp/Entering/RoomAnimations.h"
#include "game/Components/RoomManagementComp/Entering/RoomEntry.h"
#include "game/Components/RoomManagementComp/Events/RoomObjectEvent.h"
#include "game/Components/RoomManagementComp/Fog/GloomManager.h"
#include "game/Components/RoomManagementComp/Objects/DepletablesManager.h"
#include "game/Components/RoomManagementComp/Objects/InteractiveObject.h"
#include "game/Components/RoomManagementComp/RoomDisplayManager.h"
#include "game/Enums/EngagementCatergoris.h"
#include "game/QWApp.h"
#include "game/QWBackend.h"
#include "game/Renderer/TileBasedRoomDisplay/TileMap.h"
#include "game/UIUtilities/ModalDialogs/ModalDialogsManager.h"
#include "game/utils/EnableFeatures.h"
#include "game/utils/GlobalEvents.h"
#include "runtime/loop/Log.h"

namespace game {
namespace {

constexpr double CHARACTER_OFFSET = 21;

} // namespace

// Picks the kind of object from the type of the description. A PrivateRoomObjectDesc becomes a
// building; an InteractiveObjectDesc becomes an object in the local player's room, or elsewhere if
// depletable isn't 0. So depletable 0 outside that room gives null, and callers must expect it.
// The returned object may still be loading: onObjectLoaded() gets it when it is ready.
std::shared_ptr<BaseRoomObject> RoomDisplayManager::loadObject(const std::shared_ptr<DynamicPlacementObjectDesc>& desc,
                                                               bool isFromStorage)
{
    std::shared_ptr<BaseRoomObject> object;
    if (const auto building = std::dynamic_pointer_cast<PrivateRoomObjectDesc>(desc))
        object = PrivateRoomObject::createObject(*building, isFromStorage);
    else if (const auto interactive = std::dynamic_pointer_cast<InteractiveObjectDesc>(desc))
        if (isLocalPlayerRoom() || interactive->depletable != 0) object = InteractiveObject::createObject(*interactive);
    if (!object) return nullptr;
    // Registered before init(), so that it is already in the map if the loaded callback comes at
    // once. An earlier object with the same id loses its entry.
    mRoomObjects[object->id()] = object;
    object->setPositionByTilePoint({double(desc->x), double(desc->y)});
    // Added to the position just set, so the two steps can't be swapped: y 100 becomes 121.
    if (object->isCharacter()) object->setY(object->y() + CHARACTER_OFFSET); // into the middle of the tile
    object->init(desc, [this](DynamicPlacementObject& loaded) {
        onObjectLoaded(std::static_pointer_cast<BaseRoomObject>(loaded.shared_from_this()));
    });
    return object;
}

void RoomDisplayManager::onObjectLoaded(const std::shared_ptr<BaseRoomObject>& object)
{
    // The placement may claim the object; then it isn't put into the layer or on the tile map
    // here, but the event below goes out all the same.
    if (!mPlacement->takeLoaded(object)) {
        addObjectToObjectsLayer(object);
        placeObjectAndNotifyTileMap(*object);
    }
    GlobalEvents::dispatchEvent(RoomObjectEvent(object));
}

void RoomDisplayManager::onOpenCells(getRoomOpenCellsEvent& event)
{
    if (!isBuilt()) return;
    mGloomManager->onOpenCellsNotification(event.openCells());
    processObjectsInXML(); // some are found beneath the gloom, which is known now
}

// Makes the objects of the room's definition. Both onOpenCells() and onRoomDataLoaded() come here,
// so takeObjects() decides whether this call goes on.
void RoomDisplayManager::processObjectsInXML()
{
    if (!mEntry->takeObjects()) return;
    for (const auto& [id, object] : mCurrentRoomData->objects()) {
        const auto desc = std::dynamic_pointer_cast<InteractiveObjectDesc>(object);
        // Depletable 5 is skipped here; 0 goes on, but loadObject() makes it in the local player's
        // room alone.
        if (!desc || desc->depletable > 0) continue;
        if (desc->type != InteractiveObjectDesc::TYPE_MINING) {
            loadObject(desc);
            mDepletables->notifyInteractiveObjectCreation(*desc);
            continue;
        }
        // For mining, visualType is the id of an item. An unknown one and one that isn't a
        // building both end as null and are logged.
        const auto* item = dynamic_cast<const ItemBuilding*>(QWBackend::items()->getItemById(desc->visualType));
        if (!item) {
            rt::log("error visual type : " + desc->visualType + " not exists");
        } else if (mGloomManager->isTileUnderGloom(desc->x, desc->y)) {
            // A mine is shown as a building, hence the new description under the same id; one
            // outside the gloom isn't made at all.
            loadObject(
                std::make_shared<PrivateRoomObjectDesc>(desc->roomName, desc->id, item, desc->dir, desc->x, desc->y));
            mDepletables->notifyInteractiveObjectCreation(*desc);
        }
    }
}

// Brings one building up to the server's record. One that isn't here yet is made if the event is
// NEW_PRIVATE_ROOM_OBJECT; other news about an unknown id is dropped. A repeated NEW event for a
// known building makes no second one and just sets its state.
void RoomDisplayManager::onPrivateRoomObject(PrivateRoomObjectEvent& event)
{
    const PrivateRoomObjectData& record = event.object();
    if (!isBuilt() || !inPrivateRoom()) return; // news of a building may come when the player has just left
    auto building = std::dynamic_pointer_cast<PrivateRoomObject>(getRoomObject(record.id()));
    if (!building && event.type() == RoomEvents::NEW_PRIVATE_ROOM_OBJECT) {
        const auto* item = dynamic_cast<const ItemBuilding*>(QWBackend::items()->getItemById(record.type()));
        const VisualExtraData place = VisualExtraData::createFromString(record.visualExtraData());
        if (item)
            building = std::dynamic_pointer_cast<PrivateRoomObject>(loadObject(std::make_shared<PrivateRoomObjectDesc>(
                currentRoom(), record.id(), item, place.dir, place.x, place.y)));
    }
    if (building) building->setState(record);
}

void RoomDisplayManager::onRoomDataLoaded()
{
    if (!isBuilt()) return;
    processObjectsInXML(); // in case that the reply said nothing about gloom
    if (!EnableFeatures::loadAllAnimation) preloadAnimations(*mCurrentRoomData);
    std::vector<std::string> awaited = mCurrentRoomData->objectsThatMustBeLoadedPriorToJoin();
    awaited.emplace_back(CharacterView::LOCAL_PLAYER_ID);
    // Asked again at each check, so an object that is made later still counts. An id without an
    // object is taken as not loaded.
    const auto isLoaded = [this](const std::string& id) {
        const Object object = getRoomObject(id);
        return object && object->isLoaded();
    };
    // True for the first call on an entry, so a repeated reply neither starts a second wait nor
    // hides the loader again.
    const bool isFirst = mEntry->await(std::move(awaited), isLoaded,
                                       [this](const std::vector<std::string>& missing) { onItemsLoaded(missing); });
    if (isFirst) GlobalEvents::dispatch(QWApp::HIDE_MAIN_LOADER);
}

// What can't be loaded doesn't keep the player out.
void RoomDisplayManager::onItemsLoaded(const std::vector<std::string>& missing)
{
    for (const std::string& id : missing)
        QWBackend::error()->reportError("ERROR", "Room " + currentRoom() + " was entered without " + id);
    ModalDialogsManager::hideLoading();
    GlobalEvents::dispatchEvent(RoomEvent(RoomEvent::ROOM_LOADED, mCurrentRoomData));
    // Set after the event, so listeners of ROOM_LOADED run before the room counts as loaded.
    mRoomLoaded = true;
    sendEngagementMetrics(MetricsVenueActionType::ENTER_VENUE, mPrevRoom);
}

} // namespace game
