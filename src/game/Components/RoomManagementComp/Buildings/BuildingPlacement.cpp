/*
 * Carries a building from a request or a pick-up to its final place, or back. A new one is awaited
 * in mAwaited until takeLoaded recognises it, while a standing one enters through startMoving;
 * both meet in begin, which makes it mCurrentlyDragObject and opens the menu. Pointer calls move
 * it, and each move tests the ground again. Then accept settles it with the server, the storage or
 * the shop, or cancel undoes it. One placement runs at a time, so both entrances cancel the
 * previous one first.
 */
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
#include "game/Components/RoomManagementComp/Buildings/BuildingMenu.h"
#include "game/Components/RoomManagementComp/Buildings/FreeGround.h"
#include "game/Components/RoomManagementComp/Buildings/PrivateRoomObject.h"
#include "game/Components/RoomManagementComp/RoomDisplayManager.h"
#include "game/Controllers/BuyItemController.h"
#include "game/Controllers/SoundController.h"
#include "game/Events/AnimationRequestEvent.h"
#include "game/Events/RequestPlacePrivateRoomObjectEvent.h"
#include "game/Helpers/DirectionsHelper.h"
#include "game/Helpers/TutorialHelper.h"
#include "game/QWBackend.h"
#include "game/Renderer/TileBasedRoomDisplay/TileMap.h"
#include "game/UIUtilities/ModalDialogs/ModalDialogsManager.h"
#include "game/utils/GlobalEvents.h"
#include "runtime/Runtime.h"

namespace game {
namespace {

constexpr double MIN_DRAG_TIME = 150; // milliseconds; a shorter press is a tap
constexpr rt::Point BELOW_MIDDLE{0, 100};

// Joins the whole part of the clock's time and a random number below a million: 1000 and 0.25 give
// "PI1000250000". A bought building is sent to the server under this id, one from the storage is
// renamed to its stored id.
std::string generateUniqueId()
{
    const double utc = rt::runtime().clock->utc();
    return "PI" + std::to_string(static_cast<long long>(utc)) +
           std::to_string(static_cast<int>(rt::runtime().randomNumber() * 1'000'000));
}

} // namespace

BuildingPlacement::BuildingPlacement(RoomDisplayManager& room) : mRoom(room) {}
BuildingPlacement::~BuildingPlacement() = default;

void BuildingPlacement::init()
{
    using Self = BuildingPlacement;
    GlobalEvents::addEventListener(RequestPlacePrivateRoomObjectEvent::TYPE, this, &Self::onRequest);
    GlobalEvents::addEventListener("ON_CANCEL_BUY", this, &Self::cancel);
    // The tutorial waits until its building stands.
    ModalDialogsManager::listen(ModalDialogEvents::MODAL_DIALOG_OPENED, this, [this](rt::Event&) {
        if (TutorialHelper::isTutorialComplete()) cancel();
    });
}

void BuildingPlacement::onRequest(RequestPlacePrivateRoomObjectEvent& event)
{
    // Null both for an unknown id and for an item that isn't a building.
    const auto* item = dynamic_cast<const ItemBuilding*>(QWBackend::items()->getItemById(event.itemId));
    if (!item || !mRoom.tileMap()) return;
    // After the checks, so that a request which can't be met leaves the current placement alone,
    // and before the button is shown, as cancel hides it.
    cancel();
    AppKernel::hud()->showCancelBuyButton(true);
    // On a screen of 1000 by 800 the search for a tile starts at (500, 500).
    const rt::Point tile = mRoom.tileAt({ConfigurationManager::screenWidth() / 2.0 + BELOW_MIDDLE.x,
                                         ConfigurationManager::screenHeight() / 2.0 + BELOW_MIDDLE.y});
    mAwaited = std::make_shared<PrivateRoomObjectDesc>(RoomDisplayManager::currentRoom(), generateUniqueId(), item, "e",
                                                       static_cast<int>(tile.x), static_cast<int>(tile.y));
    mRoom.loadObject(mAwaited, event.isFromPrivateRoomStorage);
}

bool BuildingPlacement::takeLoaded(const std::shared_ptr<BaseRoomObject>& object)
{
    // Compares the description's address, not its id, so an object whose request was cancelled or
    // replaced meanwhile isn't taken. False tells the caller that the object isn't the awaited
    // one.
    if (!mAwaited || object->description() != mAwaited.get()) return false;
    mAwaited.reset();
    mRoom.addObjectToObjectsLayer(object);
    const auto building = std::static_pointer_cast<PrivateRoomObject>(object);
    // The tile under the screen's middle may be taken, so the search for free ground starts from
    // there.
    building->setPositionByTilePoint(findFreeGround(mRoom, *building, *building->tilePoint()));
    mRoom.showRoomEntity(building->id());
    begin(building);
    return true;
}

void BuildingPlacement::startMoving(std::shared_ptr<PrivateRoomObject> building)
{
    // Has to come before the next line: cancel would otherwise treat the newly saved state as that
    // of the previous building.
    cancel();
    // Saved before the building changes; cancel uses it to restore tile and direction.
    mPreChangesVisualExtraData = building->description()->asVisualExtraData();
    building->pickUp();
    mRoom.notifyTileMap(*building, true);
    begin(std::move(building));
}

void BuildingPlacement::begin(std::shared_ptr<PrivateRoomObject> building)
{
    mCurrentlyDragObject = std::move(building);
    // Until the pointer moves it, the building's own position is where a failure text would
    // appear.
    mCachedDragPosition = mCurrentlyDragObject->localToGlobal({});
    // The menu must exist before the calls below, which use it. In the tutorial its cancel button
    // does nothing.
    mMenu = std::make_unique<BuildingMenu>(BuildingMenu::Actions{[this] { mRoom.onAcceptCancelPlacement(true); },
                                                                 [this] { rotate(); },
                                                                 [this] {
                                                                     if (TutorialHelper::isTutorialComplete())
                                                                         mRoom.onAcceptCancelPlacement(false);
                                                                 }});
    updateBuildings();
    showBuildingMenu();
    checkDragedItemPlacement();
}

void BuildingPlacement::showBuildingMenu()
{
    BaseRoomObject::cleanUpOverlayDisplay();
    const rt::Rect picture = mCurrentlyDragObject->drawnArea();
    // The middle of the picture's upper edge: x 40 and width 60 give 70.
    mMenu->show({picture.x + picture.width / 2, picture.y});
}

// --- the pointer

void BuildingPlacement::press(rt::Point stage)
{
    mStartDragTime = rt::runtime().clock->now();
    // The quick test comes first and spares most misses the pixel test; the null check guards
    // both. A press beside the building starts no drag.
    mDraggingObject = mCurrentlyDragObject && mCurrentlyDragObject->hitTestFast(stage.x, stage.y) &&
                      mCurrentlyDragObject->hitTestPixelPerfect(stage.x, stage.y);
    if (mDraggingObject) mMenu->hide();
}

void BuildingPlacement::drag(rt::Point stage)
{
    if (mDraggingObject) moveTo(stage);
}

void BuildingPlacement::release(rt::Point stage)
{
    // Clears the flag in the same step. After a cancel in mid-drag it is already false, so the
    // release does nothing.
    if (std::exchange(mDraggingObject, false)) setDown(stage);
}

void BuildingPlacement::tap(rt::Point stage)
{
    // 149 milliseconds since the press still count as a tap, 150 don't. A tap brings the building
    // to the tapped spot, wherever it stood.
    const bool isShort = rt::runtime().clock->now() - mStartDragTime < MIN_DRAG_TIME;
    if (mCurrentlyDragObject && isShort && TutorialHelper::isTutorialComplete()) setDown(stage);
}

void BuildingPlacement::setDown(rt::Point stage)
{
    moveTo(stage);
    showBuildingMenu();
}

void BuildingPlacement::moveTo(rt::Point stage)
{
    const rt::Point tile = mRoom.tileAt(stage);
    // A negative coordinate leaves the building on its last tile, yet the pointer's position below
    // is still stored for the failure text.
    if (tile.x >= 0 && tile.y >= 0) mCurrentlyDragObject->setPositionByTilePoint(tile);
    mCachedDragPosition = stage;
    checkDragedItemPlacement();
}

void BuildingPlacement::rotate()
{
    mCurrentlyDragObject->pickUp();
    mCurrentlyDragObject->turnTo(DirectionsHelper::getNextDir(mCurrentlyDragObject->description()->dir));
    checkDragedItemPlacement();
}

bool BuildingPlacement::canStandHere() const
{
    // A building without a tile is tested at (0, 0).
    return canStand(mRoom, *mCurrentlyDragObject, mCurrentlyDragObject->tilePoint().value_or(rt::Point{}));
}

void BuildingPlacement::checkDragedItemPlacement()
{
    // One result serves both the building's look and the ok button, so the two agree; accept tests
    // the ground again.
    const bool isFree = canStandHere();
    mCurrentlyDragObject->setPlacementEnabled(isFree);
    mMenu->setOkButtonEnabled(isFree);
}

// What waits over the buildings hides from the beginning to the end.
void BuildingPlacement::updateBuildings() const
{
    for (const auto& [id, object] : mRoom.getCurrentRoomObjects())
        if (const auto building = std::dynamic_pointer_cast<PrivateRoomObject>(object)) building->updateStateDisplay();
}

// --- the end

void BuildingPlacement::accept()
{
    if (!mCurrentlyDragObject) return;
    mMenu->hide();
    // On taken ground the placement goes on: the building stays current and can be moved further
    // or cancelled.
    if (!canStandHere()) {
        const std::string reason = StringsTranslator::getString(StringTable::CANNOT_PLACE_OBJECT_HERE);
        return GlobalEvents::dispatchEvent(AnimationRequestEvent(mCachedDragPosition, {.failureText = reason}));
    }
    // Let go first: a purchase may open a window, which cancels what is being placed.
    const auto building = std::exchange(mCurrentlyDragObject, nullptr);
    // With the old state gone, a later cancel can't try to put this building back.
    mPreChangesVisualExtraData.reset();
    AppKernel::hud()->showCancelBuyButton(false);
    updateBuildings();
    // False comes from an empty storage or a refused purchase, and the new building is dropped. A
    // building already on the server is just moved and can't fail here.
    if (!place(*building)) return mRoom.objects().discard(building);
    if (!building->hasEnded()) mRoom.placeObjectAndNotifyTileMap(*building);
}

bool BuildingPlacement::place(PrivateRoomObject& building)
{
    const std::string position =
        VisualExtraData::create(building.tilePoint()->x, building.tilePoint()->y, building.description()->dir)
            .toString();
    if (building.createdOnServer()) {
        QWBackend::interactions()->movePrivateRoomObject(building.id(), RoomDisplayManager::currentRoom(), position);
        return true;
    }
    // The mark and the sound follow success alone. Once marked, the building takes the branch
    // above at its next move and isn't paid for again.
    if (!(building.isPlacedFromStorage() ? takeFromStorage(building, position) : buy(building, position))) return false;
    building.setCreatedOnServer(true);
    SoundController::playSoundEffect(SoundController::SFX_CURRENCY_PICKUP);
    return true;
}

bool BuildingPlacement::takeFromStorage(PrivateRoomObject& building, const std::string& position)
{
    const std::string& item = building.itemData().itemId();
    const std::string& room = RoomDisplayManager::currentRoom();
    // Removing yields the id of the stored piece; an empty one means there was none to take.
    const std::string stored = QWBackend::privateRoomItemsStorage()->removeItem(item);
    if (stored.empty()) return false;
    // From here on the object bears the id under which the calls below name it.
    mRoom.objects().rename(building, stored);
    QWBackend::interactions()->addPrivateRoomObjectFromStorage(stored, item, room, position);
    QWBackend::rooms()->requestUpdateObject(room, stored);
    return true;
}

bool BuildingPlacement::buy(PrivateRoomObject& building, const std::string& position)
{
    const ItemBuilding& item = building.itemData();
    // A refusal ends here, before anything is sent to the server.
    if (!AppKernel::buyItemController()->itemBuyRequest(item, 1)) return false;
    QWBackend::interactions()->addPrivateRoomObject(building.id(), RoomDisplayManager::currentRoom(), item.itemId(),
                                                    position);
    // Collects what the animation shows as spent: of price entries 100 and 0, just the 100.
    LoseReceiveData price;
    for (const auto& [id, count] : item.price())
        if (count.itemCount() > 0) price.lose.push_back(count);
    GlobalEvents::dispatchEvent(AnimationRequestEvent(building.localToGlobal({}), std::move(price)));
    return true;
}

void BuildingPlacement::cancel()
{
    if (!isUnderWay()) return;
    mDraggingObject = false;
    if (mMenu) mMenu->hide();
    AppKernel::hud()->showCancelBuyButton(false);
    // The fields are emptied before the building is dealt with, so an object still loading finds
    // nothing awaited when it arrives.
    const auto awaited = std::exchange(mAwaited, nullptr);
    const auto building = std::exchange(mCurrentlyDragObject, nullptr);
    const auto place = std::exchange(mPreChangesVisualExtraData, std::nullopt);
    updateBuildings();
    // A saved state exists only for a building picked up by startMoving, so there is one to return
    // to its old tile and direction.
    if (place) {
        building->turnTo(place->dir);
        building->setPositionByTilePoint({double(place->x), double(place->y)});
        mRoom.placeObjectAndNotifyTileMap(*building);
    } else if (const auto object = awaited ? mRoom.getRoomObject(awaited->id) : building) {
        // A new building goes altogether. If it was still awaited, it is looked up in the room by
        // its id.
        mRoom.objects().discard(object);
    }
}

} // namespace game
