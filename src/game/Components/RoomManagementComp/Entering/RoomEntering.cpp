// The room view's way from one room to the next: loading screen, leaving, art, layers, floor.
#include "game/Application/AppKernel.h"
#include "game/Application/StringTable.h"
#include "game/Application/StringsTranslator.h"
#include "game/Application/Symbols/Symbols.h"
#include "game/Backend/Configuration/ConfigurationManager.h"
#include "game/Backend/Rooms/Data/RoomData.h"
#include "game/Backend/Rooms/Data/RoomEnums.h"
#include "game/Backend/Rooms/Events/RoomEvent.h"
#include "game/Backend/SwrveMetrics/SwrveMetricsManager.h"
#include "game/BackendInterfaces/IAuthenticationManager.h"
#include "game/BackendInterfaces/IMetricsManager.h"
#include "game/BackendInterfaces/IRoomsManager.h"
#include "game/Components/CharacterComp/CharacterView.h"
#include "game/Components/RoomManagementComp/Buildings/BuildingPlacement.h"
#include "game/Components/RoomManagementComp/Entering/RoomArt.h"
#include "game/Components/RoomManagementComp/Entering/SponsorMessage.h"
#include "game/Components/RoomManagementComp/Fog/GloomManager.h"
#include "game/Components/RoomManagementComp/Objects/BaseRoomObject.h"
#include "game/Components/RoomManagementComp/Objects/DepletablesManager.h"
#include "game/Components/RoomManagementComp/RoomDisplayManager.h"
#include "game/Controllers/AvatarManager.h"
#include "game/Controllers/CharacterCustomizationController.h"
#include "game/Enums/CharacterAnimationsTypes.h"
#include "game/Events/RequestEnterPrivateRoomEvent.h"
#include "game/Events/RequestEnterRoomEvent.h"
#include "game/QWBackend.h"
#include "game/Renderer/HWBackground.h"
#include "game/Renderer/HardwareRoomDisplay.h"
#include "game/Renderer/TileBasedRoomDisplay/TileMap.h"
#include "game/UIUtilities/ModalDialogs/ModalDialogsManager.h"
#include "game/UIUtilities/Utilities.h"
#include "game/Vantrel/AnimatedCharAbstract.h"
#include "game/utils/GlobalEvents.h"
#include "runtime/display/MovieClip.h"
#include "runtime/display/TextField.h"

namespace game {
namespace {

constexpr int PUBLIC_ROOM_TILES = 60; // each way

} // namespace

void RoomDisplayManager::onRequestEnterRoom(RequestEnterRoomEvent& event)
{
    requestRoom({event.username(), event.room()->roomName()});
}

void RoomDisplayManager::onRequestEnterPrivateRoom(RequestEnterPrivateRoomEvent& event)
{
    requestRoom({event.username(), PRIVATE_ROOM_ID});
}

// The first room is behind the loader, where nobody could answer.
void RoomDisplayManager::requestRoom(const JoinRoomRequest& request)
{
    if (currentRoom().empty()) return joinRoom(request);
    mSponsorMessage->askBefore([this, request] { joinRoom(request); });
}

void RoomDisplayManager::joinRoom(const JoinRoomRequest& request)
{
    if (request == mCurrentRoomRequestData || request == mJoinRoomRequestData) return;
    mJoinRoomRequestData = request;
    enterRoom();
}

// All that the room had on the GPU is lost.
void RoomDisplayManager::onStage3DReady()
{
    mReloadLocalPlayer = true;
    if (mJoinRoomRequestData) enterRoom();
}

void RoomDisplayManager::enterRoom()
{
    RoomData* room = QWBackend::rooms()->getRoomData(mJoinRoomRequestData->roomName());
    showVenueLoadingScreen(room->displayName());
    mRoomLoaded = false;
    handleLeaveRoom();
    mCurrentRoomData = room;
    mObjectsInXMLProcessed = false;
    mArt = std::make_unique<RoomArt>(*room, [this] { buildRoom(); });
}

void RoomDisplayManager::showVenueLoadingScreen(const std::string& roomName)
{
    if (!mVenueLoadingSymbol) mVenueLoadingSymbol = Symbols::getSymbol("VenueLoadingSymbol");
    const auto text = mVenueLoadingSymbol->find<rt::TextField>("title.travelingTF");
    Utilities::setDefaultTextFieldStyle(text.get());
    text->setText(StringsTranslator::getString(StringTable::LOADING_VENUE_MESSAGE, {{"VENUE", roomName}}));
    ModalDialogsManager::showLoading(mVenueLoadingSymbol);
}

void RoomDisplayManager::handleLeaveRoom()
{
    GlobalEvents::dispatchEvent(RoomEvent(RoomEvent::LEAVE_ROOM, mCurrentRoomData));
    mLoadedCheck.stop();
    mPlacement->cancel();
    mIsBuilt = false;
    if (currentRoom().empty()) return;
    sendEngagementMetrics("Exit", mJoinRoomRequestData->roomName());
    for (const auto& [id, object] : std::exchange(mRoomObjects, {}))
        if (object != mLocalPlayer) object->terminate();
    mAvatars.clear();
    mHeightsObjects.clear();
    mFloorObjects.clear();
    DynamicPlacementObjectBase::sorted = false;
    mCurrentlyMarked.reset();
    HardwareRoomDisplay::instance()->clearHWOverlayObjects();
}

void RoomDisplayManager::buildRoom()
{
    mPrevRoom = currentRoom();
    mCurrentRoomRequestData = *mJoinRoomRequestData;
    AnimatedCharAbstract::enterNewRoom();
    buildLayers();
    buildFloor();
    mIsBuilt = true;
    mDidTriggerRoomLoaded = false;
    QWBackend::rooms()->requestAllRoomData(mCurrentRoomRequestData.username(), currentRoom());
    loadLocalPlayer();
    centerDisplay();
    GlobalEvents::dispatchEvent(RoomEvent(RoomEvent::ROOM_BACKGROUND_LOADED, mCurrentRoomData));
    setWorldScale(1, {}, true);
    mCamera.updateBackgroundMCPosByHW();
}

void RoomDisplayManager::buildLayers()
{
    if (mRoomDisplay) mRoomDisplay->terminate();
    mObjectsLayer = std::make_shared<rt::Sprite>();
    for (const auto& layer : {mBackground, mRoomTopLayer, mIndicatorsLayer}) layer->removeChildren();

    mBackground->addChild(mArt->clip());
    mBackground->addChild(mObjectsLayer);
    mBackground->addChild(mRoomTopLayer);
    mBackground->addChild(mIndicatorsLayer);
    for (const char* drawnElsewhere : {"backgroundTiles", "venueSizeRef"})
        if (const auto part = mArt->part(drawnElsewhere)) part->setVisible(false);
}

void RoomDisplayManager::buildFloor()
{
    const double scale = ConfigurationManager::deviceScaleFactor();
    const rt::Point size = mArt->backgroundSize();
    const auto sizeRef = mArt->part("venueSizeRef");
    mVenueSizeRef = {size.x - 1, size.y - 1};
    if (sizeRef && sizeRef->width() != 0 && sizeRef->height() != 0)
        mVenueSizeRef = {sizeRef->width() * scale, sizeRef->height() * scale};

    HardwareRoomDisplay& renderer = *HardwareRoomDisplay::instance();
    const rt::Point offset = mArt->placeOf("background");
    renderer.background()->setConstantOffset(offset.x, offset.y);
    if (inPrivateRoom())
        mCamera.setRoom({-offset.x / scale, 0, size.x, size.y}, mVenueSizeRef);
    else
        mCamera.setRoom({0, 0, mVenueSizeRef.x, mVenueSizeRef.y}, mVenueSizeRef);

    const int tileWidth = ConfigurationManager::TILE_WIDTH();
    if (mTileMap) mTileMap->terminate();
    mTileMap = inPrivateRoom()
                   ? std::make_shared<TileMap>(mCurrentRoomData->roomWidth(), mCurrentRoomData->roomLength(), tileWidth)
                   : std::make_shared<TileMap>(PUBLIC_ROOM_TILES, PUBLIC_ROOM_TILES, tileWidth);
    if (const auto collision = std::dynamic_pointer_cast<rt::Sprite>(mArt->part("collision"))) {
        for (const auto& marker : collision->children()) {
            rt::Point tile = mTileMap->worldPointToTile(marker->x() * scale + tileWidth / 2.0,
                                                        marker->y() * scale + tileWidth / 4.0);
            if (tile.x < 0 || tile.y < 0) tile = {};
            mTileMap->markWalkable(tile, 1, 1, false);
        }
        collision->removeFromParent();
    }

    const rt::Point start = mArt->placeOf("tileMapStartingPoint");
    renderer.setTileMapStartLocation(start.x, start.y);
    mRoomTopLayer->setPosition(start.x, start.y);
    mIndicatorsLayer->setPosition(start.x, start.y);
    mRoomDisplay = std::make_unique<TileBasedRoomDisplay>(mTileMap);
    mRoomDisplay->setBackground(*mArt->clip());
    mRoomDisplay->setObjectsLayer(mObjectsLayer);
    mRoomDisplay->buildRoom();
    mDepletables->newRoom(mTileMap->width(), mTileMap->length());
    mGloomManager->newRoom(*mCurrentRoomData, mTileMap->width(), mTileMap->length());
}

// The same view goes from room to room.
void RoomDisplayManager::loadLocalPlayer()
{
    if (!mLocalPlayer || mReloadLocalPlayer) {
        if (mLocalPlayer) mLocalPlayer->deactivate();
        mLocalPlayer = std::make_shared<CharacterView>(CharacterView::LOCAL_PLAYER_ID);
        mLocalPlayer->moveStyle = CharacterView::RUN_MOVE_STYLE;
        mLocalPlayer->activate();
        if (const auto look = AppKernel::characterCustomization()->characterLook().description())
            mLocalPlayer->setDesc(*look, CharacterAnimationsTypes::IDLE);
        AppKernel::avatarManager()->initLocalPlayer(mLocalPlayer);
        mReloadLocalPlayer = false;
    }
    addObjectToObjectsLayer(mLocalPlayer);
}

void RoomDisplayManager::sendEngagementMetrics(const char* action, const std::string& otherRoom) const
{
    IMetricsManager& metrics = *QWBackend::metrics();
    if (inPrivateRoom()) {
        if (isLocalPlayerRoom())
            metrics.sendEngagementMetrics("MyPrivateRoom", QWBackend::authentication()->getUsername(), action,
                                          otherRoom);
        else if (action == std::string("Exit"))
            metrics.sendEngagementMetrics("VisitRival", mCurrentRoomRequestData.username(), action, otherRoom);
        return;
    }
    const RoomData* room = QWBackend::rooms()->getRoomData(currentRoom());
    const bool isArena = room->roomType() == RoomEnums::ROOM_TYPE_ARENA;
    if (!isArena && action == std::string("Enter")) QWBackend::swrveMetrics()->reportVenueEnter(currentRoom());
    metrics.sendEngagementMetrics(isArena ? "Arena" : "Venue", currentRoom(), action, otherRoom);
}

} // namespace game
