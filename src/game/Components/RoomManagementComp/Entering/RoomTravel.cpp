/*
 * Carries the player from one room to the next. A request event leads through the sponsor's
 * question to joinRoom() and enterRoom(), which leaves the old room and makes a RoomEntry. The
 * entry answers with arrive() or onEntryFailed(). After arrival, the server's room data starts the
 * wait for the needed objects, and onItemsLoaded() ends the journey. mEntry, mHere and mIsComplete
 * hold the state; mHere changes on arrival, not when the journey starts.
 */
#include "game/Components/RoomManagementComp/Entering/RoomTravel.h"

#include "game/Application/StringTable.h"
#include "game/Application/StringsTranslator.h"
#include "game/Application/Symbols/Symbols.h"
#include "game/Backend/Rooms/Data/RoomData.h"
#include "game/Backend/Rooms/Events/RoomEvent.h"
#include "game/Backend/Rooms/Events/RoomEvents.h"
#include "game/BackendInterfaces/IErrorManager.h"
#include "game/BackendInterfaces/IRoomsManager.h"
#include "game/Components/CharacterComp/CharacterView.h"
#include "game/Components/RoomManagementComp/Entering/RoomAnimations.h"
#include "game/Components/RoomManagementComp/Entering/RoomMetrics.h"
#include "game/Components/RoomManagementComp/Entering/RoomScene.h"
#include "game/Embed/AnimationLoader.h"
#include "game/Events/RequestEnterPrivateRoomEvent.h"
#include "game/Events/RequestEnterRoomEvent.h"
#include "game/QWApp.h"
#include "game/QWBackend.h"
#include "game/Renderer/Stage3DReady.h"
#include "game/UIUtilities/ModalDialogs/ModalDialogsManager.h"
#include "game/UIUtilities/Utilities.h"
#include "game/Vantrel/AnimatedCharAbstract.h"
#include "game/utils/EnableFeatures.h"
#include "game/utils/GlobalEvents.h"
#include "runtime/Runtime.h"
#include "runtime/display/MovieClip.h"
#include "runtime/display/TextField.h"

namespace game {

void RoomTravel::init(Handlers handlers)
{
    using Self = RoomTravel;
    mHandlers = std::move(handlers);
    // Static, so it would otherwise keep the place from an earlier instance.
    mHere = {};
    GlobalEvents::addEventListener(RequestEnterRoomEvent::REQUEST_ENTER_ROOM, this, &Self::onRequestEnterRoom);
    GlobalEvents::addEventListener(RequestEnterPrivateRoomEvent::REQUEST_ENTER_PRIVATE_ROOM, this,
                                   &Self::onRequestEnterPrivateRoom);
    GlobalEvents::addEventListener(Stage3DReady::STAGE_3D_READY, this, &Self::onStage3DReady);
    QWBackend::rooms()->addEventListener(RoomEvents::ROOM_DATA_LOADED, this, &Self::onRoomDataLoaded);
    ModalDialogsManager::addEventListener(ModalDialogEvents::MODAL_DIALOG_CLOSED, this, &Self::onWindowsClosed);
}

// --- the request

void RoomTravel::onRequestEnterRoom(RequestEnterRoomEvent& event)
{
    requestRoom({event.username(), event.room()->roomName()});
}

void RoomTravel::onRequestEnterPrivateRoom(RequestEnterPrivateRoomEvent& event)
{
    requestRoom({event.username(), JoinRoomRequest::PRIVATE_ROOM_ID});
}

// The first room is behind the loader, where nobody could answer.
void RoomTravel::requestRoom(const JoinRoomRequest& request)
{
    if (mHere.roomName().empty()) return joinRoom(request);
    // The request is copied, as the answer may come after the event is gone.
    mSponsorMessage.askBefore([this, request] { joinRoom(request); });
}

void RoomTravel::joinRoom(const JoinRoomRequest& request)
{
    // A request for the room he is in, or is already on the way to, is dropped. After a failed
    // entry mEntry is null, so the same room can be asked for again.
    const bool isThere = mEntry && (request == mHere || request == mEntry->request());
    if (!isThere) enterRoom(request);
}

// All that the room had on the GPU is lost.
void RoomTravel::onStage3DReady()
{
    // The copy is needed: leaveRoom() destroys the entry that owns the request. joinRoom() isn't
    // used, as it would drop a request for the same room.
    if (mEntry) enterRoom(JoinRoomRequest(mEntry->request()));
}

// --- the way

void RoomTravel::enterRoom(const JoinRoomRequest& request)
{
    if (EnableFeatures::clearAnimationOnRoomExit) AnimationLoader::clearAllExceptCore();
    RoomData* room = QWBackend::rooms()->getRoomData(request.roomName());
    // Tested before leaveRoom(), so that an unknown room name leaves the present entry in place.
    if (!room) return QWBackend::error()->reportError("ERROR", "There is no room " + request.roomName());
    showVenueLoadingScreen(room->displayName());
    mIsComplete = false;
    // mRoom must change after this, because LEAVE_ROOM carries the old room; before the first
    // entry that is null.
    leaveRoom(request.roomName());
    mRoom = room;
    mEntry = std::make_unique<RoomEntry>(
        request, *room,
        RoomEntry::Handlers{[this](std::unique_ptr<RoomScene> scene) { arrive(std::move(scene)); },
                            [this](const std::string& problem) { onEntryFailed(problem); }});
}

void RoomTravel::showVenueLoadingScreen(const std::string& roomName)
{
    if (!mVenueLoadingSymbol) mVenueLoadingSymbol = Symbols::getSymbol("VenueLoadingSymbol");
    Utilities::showText(*mVenueLoadingSymbol, "title.travelingTF",
                        StringsTranslator::getString(StringTable::LOADING_VENUE_MESSAGE, {{"VENUE", roomName}}));
    ModalDialogsManager::showLoading(mVenueLoadingSymbol);
}

// A window that opened on the way has taken the loading screen away.
void RoomTravel::onWindowsClosed()
{
    // Posted, so that the test runs after the closing has been dealt with and sees the windows
    // that are open then.
    rt::runtime().loop->post(this, [this] {
        const bool isOnTheWay = mEntry && !mIsComplete;
        if (isOnTheWay && !ModalDialogsManager::isModalActive()) ModalDialogsManager::showLoading(mVenueLoadingSymbol);
    });
}

// Runs for the first room too: the event goes out, but there is nothing to end or report.
// Destroying the entry stops a journey that was still under way. mHere still names the old room,
// which the report needs.
void RoomTravel::leaveRoom(const std::string& nextRoom)
{
    GlobalEvents::dispatchEvent(RoomEvent(RoomEvent::LEAVE_ROOM, mRoom));
    mEntry.reset();
    QWBackend::rooms()->forgetRoomRequest();
    if (mHere.roomName().empty()) return;
    mHandlers.onLeave();
    reportRoomLeft(mHere, nextRoom);
}

// Reads mEntry, so the entry must not answer before enterRoom() has stored it. The old name is
// saved before mHere is overwritten, and mHere is new before onArrive runs.
void RoomTravel::arrive(std::unique_ptr<RoomScene> scene)
{
    mPrevRoom = mHere.roomName();
    mHere = mEntry->request();
    AnimatedCharAbstract::enterNewRoom();
    mHandlers.onArrive(std::move(scene));
}

// The player may try again.
void RoomTravel::onEntryFailed(const std::string& problem)
{
    // Destroying the entry here would pull it from under its own running code. The posted lambda
    // holds it until the loop gets there, while mEntry is null at once.
    rt::runtime().loop->post([failed = std::shared_ptr(std::move(mEntry))] {}); // it is telling us right now
    ModalDialogsManager::hideLoading();
    QWBackend::error()->dispachError("GENERIC_ERROR");
    QWBackend::error()->reportError("ERROR", problem);
}

// --- the end

void RoomTravel::onRoomDataLoaded()
{
    if (!isBuilt()) return;
    if (!EnableFeatures::loadAllAnimation) preloadAnimations(*mRoom);
    std::vector<std::string> awaited = mRoom->objectsThatMustBeLoadedPriorToJoin();
    awaited.emplace_back(CharacterView::LOCAL_PLAYER_ID);
    // Refused for a repeated reply, so the main loader is hidden once for each entry.
    const bool isFirst = mEntry->await(std::move(awaited), mHandlers.isLoaded,
                                       [this](const std::vector<std::string>& missing) { onItemsLoaded(missing); });
    if (isFirst) GlobalEvents::dispatch(QWApp::HIDE_MAIN_LOADER);
}

// What can't be loaded doesn't keep the player out.
void RoomTravel::onItemsLoaded(const std::vector<std::string>& missing)
{
    for (const std::string& id : missing)
        QWBackend::error()->reportError("ERROR", "Room " + mHere.roomName() + " was entered without " + id);
    ModalDialogsManager::hideLoading();
    GlobalEvents::dispatchEvent(RoomEvent(RoomEvent::ROOM_LOADED, mRoom));
    // Set after the event: listeners of ROOM_LOADED still see isComplete() as false.
    mIsComplete = true;
    reportRoomEntered(mHere, mPrevRoom);
}

} // namespace game
