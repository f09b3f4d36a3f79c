// The room view's way from one room to the next: loading screen, leaving, art, layers, floor.
#include "game/Application/AppKernel.h"
#include "game/Application/StringTable.h"
#include "game/Application/StringsTranslator.h"
#include "game/Application/Symbols/Symbols.h"
#include "game/Backend/Rooms/Data/RoomData.h"
#include "game/Backend/Rooms/Data/RoomEnums.h"
#include "game/Backend/Rooms/Events/RoomEvent.h"
#include "game/Backend/SwrveMetrics/SwrveMetricsManager.h"
#include "game/BackendInterfaces/IAuthenticationManager.h"
#include "game/BackendInterfaces/IErrorManager.h"
#include "game/BackendInterfaces/IMetricsManager.h"
#include "game/BackendInterfaces/IRoomsManager.h"
#include "game/Components/CharacterComp/CharacterView.h"
#include "game/Components/RoomManagementComp/Buildings/BuildingPlacement.h"
#include "game/Components/RoomManagementComp/Entering/RoomEntry.h"
#include "game/Components/RoomManagementComp/Entering/SponsorMessage.h"
#include "game/Components/RoomManagementComp/Fog/GloomManager.h"
#include "game/Components/RoomManagementComp/Objects/BaseRoomObject.h"
#include "game/Components/RoomManagementComp/Objects/DepletablesManager.h"
#include "game/Components/RoomManagementComp/RoomDisplayManager.h"
#include "game/Controllers/AvatarManager.h"
#include "game/Controllers/CharacterCustomizationController.h"
#include "game/Embed/AnimationLoader.h"
#include "game/Enums/CharacterAnimationsTypes.h"
#include "game/Events/RequestEnterPrivateRoomEvent.h"
#include "game/Events/RequestEnterRoomEvent.h"
#include "game/QWBackend.h"
#include "game/Renderer/HardwareRoomDisplay.h"
#include "game/Renderer/TileBasedRoomDisplay/TileMap.h"
#include "game/UIUtilities/ModalDialogs/ModalDialogsManager.h"
#include "game/UIUtilities/Utilities.h"
#include "game/Vantrel/AnimatedCharAbstract.h"
#include "game/utils/EnableFeatures.h"
#include "game/utils/GlobalEvents.h"
#include "runtime/Runtime.h"
#include "runtime/display/MovieClip.h"
#include "runtime/display/TextField.h"

namespace game {
void RoomDisplayManager::onRequestEnterRoom(RequestEnterRoomEvent& event)
{
    requestRoom({event.username(), event.room()->roomName()});
}

void RoomDisplayManager::onRequestEnterPrivateRoom(RequestEnterPrivateRoomEvent& event)
{
    // Private rooms share one room id, so it is the username that tells whose room is meant.
    requestRoom({event.username(), PRIVATE_ROOM_ID});
}

// The first room is behind the loader, where nobody could answer.
void RoomDisplayManager::requestRoom(const JoinRoomRequest& request)
{
    if (currentRoom().empty()) return joinRoom(request);
    // The request is captured by copy, because the answer may come after the event that brought it
    // has ended.
    mSponsorMessage->askBefore([this, request] { joinRoom(request); });
}

void RoomDisplayManager::joinRoom(const JoinRoomRequest& request)
{
    // Both the room on show and the one being entered count as there. Without an entry neither
    // does, so the same request gets through again after onEntryFailed().
    const bool isThere = mEntry && (request == mCurrentRoomRequestData || request == mEntry->request());
    if (!isThere) enterRoom(request);
}

// All that the room had on the GPU is lost.
void RoomDisplayManager::onStage3DReady()
{
    // Makes loadLocalPlayer() build a new view of the player instead of carrying the old one over.
    mReloadLocalPlayer = true;
    // The request is copied first, because enterRoom() destroys the entry that holds it before it
    // makes the next one.
    if (mEntry) enterRoom(JoinRoomRequest(mEntry->request()));
}

void RoomDisplayManager::enterRoom(const JoinRoomRequest& request)
{
    if (EnableFeatures::clearAnimationOnRoomExit) AnimationLoader::clearAllExceptCore();
    RoomData* room = QWBackend::rooms()->getRoomData(request.roomName());
    // An unknown name ends here, before the loading screen appears and the present room is torn
    // down.
    if (!room) return QWBackend::error()->reportError("ERROR", "There is no room " + request.roomName());
    showVenueLoadingScreen(room->displayName());
    mRoomLoaded = false;
    // Has to run before mCurrentRoomData changes, since the leave event carries the data of the
    // room that is being left.
    handleLeaveRoom(request.roomName());
    mCurrentRoomData = room;
    mEntry = std::make_unique<RoomEntry>(
        request, *room,
        RoomEntry::Handlers{[this](std::unique_ptr<RoomScene> scene) { showRoom(std::move(scene)); },
                            [this](const std::string& problem) { onEntryFailed(problem); }});
}

// The player may try again.
void RoomDisplayManager::onEntryFailed(const std::string& problem)
{
    // The task does nothing but hold the entry, which is thus freed after its callback has
    // returned. mEntry is null at once, so isBuilt() is false and joinRoom() accepts a new try.
    // The pointer is shared because a lambda that holds a unique one can't be copied.
    rt::runtime().loop->post([failed = std::shared_ptr(std::move(mEntry))] {}); // it is telling us right now
    ModalDialogsManager::hideLoading();
    QWBackend::error()->dispachError("GENERIC_ERROR");
    QWBackend::error()->reportError("ERROR", problem);
}

bool RoomDisplayManager::isBuilt() const { return mEntry && mEntry->isBuilt(); }

void RoomDisplayManager::showVenueLoadingScreen(const std::string& roomName)
{
    // The symbol is made once and kept; its text is set anew for each trip.
    if (!mVenueLoadingSymbol) mVenueLoadingSymbol = Symbols::getSymbol("VenueLoadingSymbol");
    const auto text = mVenueLoadingSymbol->find<rt::TextField>("title.travelingTF");
    Utilities::setDefaultTextFieldStyle(text.get());
    text->setText(StringsTranslator::getString(StringTable::LOADING_VENUE_MESSAGE, {{"VENUE", roomName}}));
    ModalDialogsManager::showLoading(mVenueLoadingSymbol);
}

void RoomDisplayManager::handleLeaveRoom(const std::string& nextRoom)
{
    GlobalEvents::dispatchEvent(RoomEvent(RoomEvent::LEAVE_ROOM, mCurrentRoomData));
    mPlacement->cancel();
    // Drops an entry that may still be loading, so that it can't deliver its scene into the next
    // room.
    mEntry.reset();
    QWBackend::rooms()->forgetRoomRequest();
    // The first room has none before it, so there is no exit to report and nothing to clear.
    if (currentRoom().empty()) return;
    // Sent while the current room is still the old one, because the category and name are taken
    // from it.
    sendEngagementMetrics(MetricsVenueActionType::EXIT_VENUE, nextRoom);
    // The map is emptied before the loop starts, so a terminate() that reaches back into the
    // room's objects can't disturb the iteration. The local player is spared, as the same view is
    // added to the next room.
    for (const auto& [id, object] : std::exchange(mRoomObjects, {}))
        if (object != mLocalPlayer) object->terminate();
    mAvatars.clear();
    mHeightsObjects.clear();
    mFloorObjects.clear();
    DynamicPlacementObjectBase::sorted = false;
    mCurrentlyMarked.reset();
    HardwareRoomDisplay::instance()->clearHWOverlayObjects();
}

void RoomDisplayManager::showRoom(std::unique_ptr<RoomScene> scene)
{
    // The old name has to be kept before the new request takes its place.
    mPrevRoom = currentRoom();
    mCurrentRoomRequestData = mEntry->request();
    // showLayers() and the camera read from the scene, so it has to be in place before they are
    // used.
    mScene = std::move(scene);
    AnimatedCharAbstract::enterNewRoom();
    showLayers();
    // Comes before the view is centred and scaled, as the camera's limits and smallest scale
    // depend on these bounds and this size.
    mCamera.setRoom(mScene->cameraBounds, mScene->size);
    mDepletables->newRoom(tileMap()->width(), tileMap()->length());
    mGloomManager->newRoom(*mCurrentRoomData, tileMap()->width(), tileMap()->length());
    QWBackend::rooms()->requestAllRoomData(mCurrentRoomRequestData.username(), currentRoom());
    loadLocalPlayer();
    centerDisplay();
    GlobalEvents::dispatchEvent(RoomEvent(RoomEvent::ROOM_BACKGROUND_LOADED, mCurrentRoomData));
    setWorldScale(1, {}, true);
    // Brings the room's clip to the offset and scale that the renderer has after the steps above.
    mCamera.updateBackgroundMCPosByHW();
}

void RoomDisplayManager::showLayers()
{
    // These layers stay from room to room, so the last room's children have to go before the new
    // scene's are added.
    for (const auto& layer : {mBackground, mRoomTopLayer, mIndicatorsLayer}) layer->removeChildren();
    // The order matters: layers added later lie over earlier ones, which puts the indicators on
    // top.
    for (const auto& layer : {mScene->clip, mScene->objectsLayer, mRoomTopLayer, mIndicatorsLayer})
        mBackground->addChild(layer);
    // Both layers outlive the scene, so they are moved to the starting point of each new room.
    mRoomTopLayer->setPosition(mScene->start.x, mScene->start.y);
    mIndicatorsLayer->setPosition(mScene->start.x, mScene->start.y);
}

// The same view goes from room to room.
void RoomDisplayManager::loadLocalPlayer()
{
    if (!mLocalPlayer || mReloadLocalPlayer) {
        if (mLocalPlayer) mLocalPlayer->deactivate();
        mLocalPlayer = std::make_shared<CharacterView>(CharacterView::LOCAL_PLAYER_ID);
        mLocalPlayer->moveStyle = CharacterView::RUN_MOVE_STYLE;
        mLocalPlayer->activate();
        // Without a description the view starts with no look set here.
        if (const auto look = AppKernel::characterCustomization()->characterLook().description())
            mLocalPlayer->setDesc(*look, CharacterAnimationsTypes::IDLE);
        AppKernel::avatarManager()->initLocalPlayer(mLocalPlayer);
        mReloadLocalPlayer = false;
    }
    // Stands outside the condition because a scene brings its own objects layer, to which a kept
    // view has to be added as well.
    addObjectToObjectsLayer(mLocalPlayer);
}

// Sorts the report by kind of room: the player's own, a rival's, an arena or a venue. Private
// rooms are reported under a username, the others under the room's name.
void RoomDisplayManager::sendEngagementMetrics(const char* action, const std::string& otherRoom) const
{
    IMetricsManager& metrics = *QWBackend::metrics();
    // Made a string so that the texts are compared; two plain character pointers would be compared
    // by address.
    const bool isEntering = action == std::string(MetricsVenueActionType::ENTER_VENUE);
    if (inPrivateRoom()) {
        // The own room is reported both ways, with an empty other room on entering. For a rival's
        // room only leaving is reported here.
        if (isLocalPlayerRoom())
            metrics.sendEngagementMetrics(EngagementCatergoris::MY_PRIVATE_ROOM,
                                          QWBackend::authentication()->getUsername(), action,
                                          isEntering ? "" : otherRoom);
        else if (!isEntering)
            metrics.sendEngagementMetrics(EngagementCatergoris::VISIT_RIVAL, mCurrentRoomRequestData.username(), action,
                                          otherRoom);
        // Private rooms end here, before the lookup by room name that tells arenas from venues.
        return;
    }
    const RoomData* room = QWBackend::rooms()->getRoomData(currentRoom());
    const bool isArena = room->roomType() == RoomEnums::ROOM_TYPE_ARENA;
    metrics.sendEngagementMetrics(isArena ? EngagementCatergoris::ARENA : EngagementCatergoris::VENUE, currentRoom(),
                                  action, otherRoom);
    if (!isArena && isEntering) QWBackend::swrveMetrics()->reportVenueEnter(currentRoom());
}

} // namespace game
