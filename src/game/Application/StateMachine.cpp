/*
 * Drives the player from login to play as a chain of methods, each of which starts the next. The
 * constructor puts up a login screen, and the login success event then builds the interface and
 * branches to character creation or straight to the game. Character creation ends with an event of
 * its own that leads to the same game entry, which picks the tutorial or the last room. Rooms and
 * windows are asked for through GlobalEvents, so this class waits for no result from them. Both
 * listeners are removed as soon as they fire, which keeps each step from running twice.
 */
#include "game/Application/StateMachine.h"

#include "content/Rooms.h"
#include "game/Application/AppKernel.h"
#include "game/Backend/Configuration/ConfigurationManager.h"
#include "game/Backend/Rooms/Data/RoomData.h"
#include "game/BackendInterfaces/IAuthenticationManager.h"
#include "game/BackendInterfaces/IRoomsManager.h"
#include "game/Components/HUDComp/IHUDPublic.h"
#include "game/Components/LoginComp/IOSLoginScreen.h"
#include "game/Components/LoginComp/LoginScreen.h"
#include "game/Components/RoomManagementComp/RoomDisplayManager.h"
#include "game/Controllers/CharacterCustomizationController.h"
#include "game/Controllers/Scripts/ScriptsController.h"
#include "game/Events/LoginEvents.h"
#include "game/Events/RequestEnterPrivateRoomEvent.h"
#include "game/Events/RequestEnterRoomEvent.h"
#include "game/Events/WindowOpenEvent.h"
#include "game/Helpers/RoomHelper.h"
#include "game/Helpers/TutorialHelper.h"
#include "game/QWBackend.h"
#include "game/utils/GlobalEvents.h"
#include "runtime/Runtime.h"

namespace game {
namespace {

// Listeners are matched by this text, so whoever announces a finished character has to raise an
// event of exactly this name.
constexpr const char* CHAR_CREATED_EVENT = "CHAR_CREATED_EVENT";

void requestRoom(RoomData* room)
{
    GlobalEvents::dispatchEvent(RequestEnterRoomEvent(RequestEnterRoomEvent::REQUEST_ENTER_ROOM, room));
}

} // namespace

StateMachine::StateMachine(std::function<void()> initHandler) : mInitHandler(std::move(initHandler)) { enterLogin(); }
// Defined here and not in the header because the unique_ptr members need the full login screen
// types, which the header only declares.
StateMachine::~StateMachine() = default;

// Empties the clip first, so one state's content never lies over another's.
void StateMachine::show(const std::shared_ptr<rt::DisplayObject>& content)
{
    mState->removeChildren();
    mState->addChild(content);
}

void StateMachine::enterLogin()
{
    GlobalEvents::addEventListener(LoginEvents::LOGIN_SUCCESS, this, &StateMachine::onLoginSuccess);
    // The device login is used only when both conditions hold; a device whose configuration sets
    // runningOnIOSDontCreateUser gets the ordinary login screen, as does everything that isn't a
    // device.
    if (ConfigurationManager::runningOnDevice() && !QWBackend::configuration()->runningOnIOSDontCreateUser()) {
        mIOSLoginScreen = std::make_unique<IOSLoginScreen>();
        show(mIOSLoginScreen->mc());
    } else {
        mLoginScreen = std::make_unique<LoginScreen>();
        // The screen is added invisible, and nothing in this class makes it visible.
        mLoginScreen->mc()->setVisible(false);
        show(mLoginScreen->mc());
    }
}

void StateMachine::onLoginSuccess()
{
    // Removed before anything else, so that a second success event can't run the init handler
    // again.
    GlobalEvents::removeEventListener(LoginEvents::LOGIN_SUCCESS, this, &StateMachine::onLoginSuccess);
    // enterLogin makes just one of the two screens, so one of these pointers is null.
    if (mIOSLoginScreen) mIOSLoginScreen->terminate();
    if (mLoginScreen) mLoginScreen->terminate();
    // The screen that raised this event needs itself until it returns.
    rt::runtime().loop->post(this, [this] {
        mIOSLoginScreen.reset();
        mLoginScreen.reset();
    });
    // The interface has to be built before the next lines ask AppKernel for the HUD and the
    // character.
    mInitHandler();
    AppKernel::hud()->hide();
    if (AppKernel::characterCustomization()->characterExists())
        enterGame();
    else
        enterAvatarCreation();
}

void StateMachine::enterAvatarCreation()
{
    GlobalEvents::dispatchEvent(
        WindowOpenEvent(WindowOpenEvent::ON_AVATAR_WINDOW_OPEN, true, rt::Json::object({{"tapOut", false}})));
    // The game is entered from onCharacterCreated, not from here: until that event comes, the
    // player stays in this state.
    GlobalEvents::addEventListener(CHAR_CREATED_EVENT, this, &StateMachine::onCharacterCreated);
    requestRoom(QWBackend::rooms()->getRoomData(content::TUTORIAL_ROOM)); // loads behind the window
}

void StateMachine::onCharacterCreated()
{
    GlobalEvents::removeEventListener(CHAR_CREATED_EVENT, this, &StateMachine::onCharacterCreated);
    enterGame();
}

void StateMachine::enterGame()
{
    show(AppKernel::hud()->mc());
    if (TutorialHelper::isTutorialComplete())
        enterLastRoom();
    else
        enterTutorial();
}

void StateMachine::enterTutorial()
{
    const RoomData* current = AppKernel::room()->currentRoomData();
    // After character creation the tutorial room may already be current, and asking again would
    // load it twice. A returning player with an unfinished tutorial has no room yet, so the
    // request is made here.
    if (!current || current->roomName() != content::TUTORIAL_ROOM)
        requestRoom(QWBackend::rooms()->getRoomData(content::TUTORIAL_ROOM));
    AppKernel::scriptsController()->runScript("tutorial");
}

void StateMachine::enterLastRoom()
{
    AppKernel::hud()->questsBar()->setVisible(true);
    const std::string last = RoomHelper::lastRoomVisited();
    // The home room is entered by its owner's name and not by room data, hence a different event
    // and the early return, which keeps the ordinary request below from following it.
    if (last == content::HOME) {
        const std::string user = QWBackend::authentication()->getUsername();
        GlobalEvents::dispatchEvent(RequestEnterPrivateRoomEvent(user));
        return;
    }
    requestRoom(RoomHelper::openRoom(last));
}

} // namespace game
