#include "game/Components/RoomManagementComp/Buildings/BuildingPlacement.h"

#include "game/Application/AppKernel.h"
#include "game/Application/StringTable.h"
#include "game/Application/StringsTranslator.h"
#include "game/Backend/Configuration/ConfigurationManager.h"
#include "game/Backend/Items/Data/ItemBuilding.h"
#include "game/Backend/ItemsStorage/PrivateRoomItemsStorage.h"
#include "game/Backend/Rooms/Data/PrivateRoomObjectDesc.h"
#include "game/BackendInterfaces/IInteractionManager.h"
#include "game/BackendInterfaces/IItemsManager.h"
#include "game/BackendInterfaces/IRoomsManager.h"
#include "game/Components/HUDComp/IHUDPublic.h"
#include "game/Components/RoomManagementComp/Buildings/PrivateRoomObject.h"
#include "game/Components/RoomManagementComp/Fog/GloomManager.h"
#include "game/Components/RoomManagementComp/RoomDisplayManager.h"
#include "game/Controllers/BuyItemController.h"
#include "game/Controllers/SoundController.h"
#include "game/Events/AnimationRequestEvent.h"
#include "game/Events/RequestPlacePrivateRoomObjectEvent.h"
#include "game/QWBackend.h"
#include "game/Renderer/TileBasedRoomDisplay/TileMap.h"
#include "game/UIUtilities/ModalDialogs/ModalDialogsManager.h"
#include "game/utils/GlobalEvents.h"
#include "runtime/Runtime.h"

namespace game {
namespace {

constexpr double MIN_DRAG_TIME = 150; // milliseconds; a shorter press is a tap
constexpr rt::Point BELOW_MIDDLE{0, 100};

std::string generateUniqueId()
{
    const double utc = rt::runtime().clock->utc();
    return "PI" + std::to_string(static_cast<long long>(utc)) +
           std::to_string(static_cast<int>(rt::runtime().randomNumber() * 1'000'000));
}

} // namespace

void BuildingPlacement::init()
{
    using Self = BuildingPlacement;
    GlobalEvents::addEventListener(RequestPlacePrivateRoomObjectEvent::TYPE, this, &Self::onRequest);
    GlobalEvents::addEventListener("ON_CANCEL_BUY", this, &Self::cancel);
    ModalDialogsManager::addEventListener(ModalDialogEvents::MODAL_DIALOG_OPENED, this, &Self::cancel);
}

void BuildingPlacement::onRequest(RequestPlacePrivateRoomObjectEvent& event)
{
    const auto* item = dynamic_cast<const ItemBuilding*>(QWBackend::items()->getItemById(event.itemId));
    if (!item || !mRoom.tileMap()) return;
    cancel();
    AppKernel::hud()->showCancelBuyButton(true);
    mAwaitedItem = event.itemId;
    const rt::Point middle{ConfigurationManager::screenWidth() / 2.0 + BELOW_MIDDLE.x,
                           ConfigurationManager::screenHeight() / 2.0 + BELOW_MIDDLE.y};
    const rt::Point tile = mRoom.tileAt(middle);
    mRoom.loadObject(std::make_shared<PrivateRoomObjectDesc>(RoomDisplayManager::currentRoom(), generateUniqueId(),
                                                             item, "e", static_cast<int>(tile.x),
                                                             static_cast<int>(tile.y)),
                     event.isFromPrivateRoomStorage);
}

bool BuildingPlacement::takeLoaded(const std::shared_ptr<BaseRoomObject>& object)
{
    const auto building = std::dynamic_pointer_cast<PrivateRoomObject>(object);
    if (!building || building->createdOnServer() || building->itemData().itemId() != mAwaitedItem) return false;
    mAwaitedItem.clear();
    mCurrentlyDragObject = building;
    mRoom.addObjectToObjectsLayer(building);
    building->showBuildingMenu();
    checkDragedItemPlacement();
    return true;
}

void BuildingPlacement::startMoving(std::shared_ptr<PrivateRoomObject> building)
{
    mRoom.notifyTileMap(*building, true);
    mCurrentlyDragObject = std::move(building);
    checkDragedItemPlacement();
}

// --- the pointer

void BuildingPlacement::press(rt::Point stage)
{
    mStartDragTime = rt::runtime().clock->now();
    mDraggingObject = mCurrentlyDragObject && mCurrentlyDragObject->hitTestFast(stage.x, stage.y) &&
                      mCurrentlyDragObject->hitTestPixelPerfect(stage.x, stage.y);
    if (mDraggingObject) mCurrentlyDragObject->setDragMode(true);
}

void BuildingPlacement::drag(rt::Point stage)
{
    if (mDraggingObject) moveTo(stage);
}

void BuildingPlacement::release(rt::Point stage)
{
    if (!mCurrentlyDragObject) return;
    const bool wasDragged = std::exchange(mDraggingObject, false);
    if (wasDragged || rt::runtime().clock->now() - mStartDragTime < MIN_DRAG_TIME) {
        moveTo(stage);
        mCurrentlyDragObject->setDragMode(false);
    }
}

void BuildingPlacement::moveTo(rt::Point stage)
{
    const rt::Point tile = mRoom.tileAt(stage);
    if (tile.x >= 0 && tile.y >= 0) mCurrentlyDragObject->setPositionByTilePoint(tile);
    mCachedDragPosition = stage;
    checkDragedItemPlacement();
}

bool BuildingPlacement::canStandHere() const
{
    const PrivateRoomObject& building = *mCurrentlyDragObject;
    const rt::Point tile = building.tilePoint().value_or(rt::Point{});
    return !mRoom.tileMap()->collide(tile, building.numWidthTiles(), building.numLengthTiles()) &&
           !mRoom.gloom().isTileUnderGloom(tile.x, tile.y);
}

void BuildingPlacement::checkDragedItemPlacement()
{
    if (mCurrentlyDragObject) mCurrentlyDragObject->setPlacementEnabled(canStandHere());
}

// --- the end

std::string BuildingPlacement::positionText() const
{
    const PrivateRoomObject& building = *mCurrentlyDragObject;
    return VisualExtraData::create(building.tilePoint()->x, building.tilePoint()->y, building.description()->dir)
        .toString();
}

void BuildingPlacement::accept()
{
    if (!mCurrentlyDragObject) return;
    mCurrentlyDragObject->objectEditFinished();
    if (!canStandHere()) {
        LoseReceiveData message;
        message.failureText = StringsTranslator::getString(StringTable::CANNOT_PLACE_OBJECT_HERE);
        return GlobalEvents::dispatchEvent(AnimationRequestEvent(AnimationsTypes::LOSE_RECEIVE_ANIMATION, nullptr, "",
                                                                 mCachedDragPosition, std::move(message)));
    }
    const auto building = mCurrentlyDragObject;
    if (!place(*building)) return cancel();
    mCurrentlyDragObject.reset();
    AppKernel::hud()->showCancelBuyButton(false);
    mRoom.placeObjectAndNotifyTileMap(*building);
}

bool BuildingPlacement::place(PrivateRoomObject& building)
{
    IInteractionManager& interactions = *QWBackend::interactions();
    const std::string& room = RoomDisplayManager::currentRoom();
    const std::string& item = building.itemData().itemId();
    if (building.createdOnServer()) {
        interactions.movePrivateRoomObject(building.id(), room, positionText());
        return true;
    }
    if (building.isPlacedFromStorage()) {
        mRoom.renameObject(building, QWBackend::privateRoomItemsStorage()->removeItem(item));
        interactions.addPrivateRoomObjectFromStorage(building.id(), item, room, positionText());
        QWBackend::rooms()->requestUpdateObject(room, building.id());
    } else {
        if (!AppKernel::buyItemController()->itemBuyRequest(building.itemData(), 1)) return false;
        interactions.addPrivateRoomObject(building.id(), room, item, positionText());
        LoseReceiveData price;
        for (const auto& [id, count] : building.itemData().price())
            if (count.itemCount() > 0) price.lose.push_back(count);
        GlobalEvents::dispatchEvent(AnimationRequestEvent(AnimationsTypes::LOSE_RECEIVE_ANIMATION, nullptr, "",
                                                          building.localToGlobal({}), std::move(price)));
    }
    building.setCreatedOnServer(true);
    SoundController::playSoundEffect(SoundController::SFX_CURRENCY_PICKUP);
    return true;
}

void BuildingPlacement::cancel()
{
    if (!isUnderWay()) return;
    mAwaitedItem.clear();
    mDraggingObject = false;
    AppKernel::hud()->showCancelBuyButton(false);
    const auto building = std::exchange(mCurrentlyDragObject, nullptr);
    if (!building) return;
    building->objectEditFinished();
    if (building->wasMoved()) {
        building->setPrevVisualExtraData();
        mRoom.placeObjectAndNotifyTileMap(*building);
    } else {
        mRoom.discardObject(building);
    }
}

} // namespace game
