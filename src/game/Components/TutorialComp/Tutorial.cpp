/*
 * Switches clicks on the room display off once the tutorial's room has loaded and on again when
 * the tutorial is complete, and keeps the flag that locks the store. Both handlers remove their
 * own listener, so each of these steps happens once, while the two store events stay in force as
 * long as this object lives.
 */
#include "game/Components/TutorialComp/Tutorial.h"

#include "game/Application/AppKernel.h"
#include "game/Backend/Rooms/Events/RoomEvent.h"
#include "game/BackendInterfaces/IGameCenterAchievementsManager.h"
#include "game/BackendInterfaces/IRoomData.h"
#include "game/Components/AvatarMovementComp/PlayerDisplayData.h"
#include "game/Components/CharacterComp/CharacterView.h"
#include "game/Controllers/AvatarManager.h"
#include "game/Events/TutorialCompleteEvent.h"
#include "game/Helpers/TutorialHelper.h"
#include "game/QWBackend.h"
#include "game/Renderer/HardwareRoomDisplay.h"
#include "game/utils/GlobalEvents.h"

namespace game {

Tutorial::Tutorial(const std::shared_ptr<rt::Sprite>&)
{
    GlobalEvents::addEventListener(RoomEvent::ROOM_LOADED, this, &Tutorial::onRoomLoaded);
    GlobalEvents::addEventListener(TutorialCompleteEvent::TYPE, this, &Tutorial::onComplete);
    GlobalEvents::listen("UnlockStore", this, [](rt::Event&) { storeLocked = false; });
    GlobalEvents::listen("LockStore", this, [](rt::Event&) { storeLocked = true; });
}

void Tutorial::onRoomLoaded(RoomEvent& event)
{
    // Comes before the check of the name, so any room that loads while this still listens locks
    // the store. After the tutorial's room the listener is gone, and later rooms leave the flag
    // alone.
    storeLocked = true;
    if (event.roomData()->roomName() != TUTORIAL_ROOM_NAME) return;
    GlobalEvents::removeEventListener(RoomEvent::ROOM_LOADED, this, &Tutorial::onRoomLoaded);
    HardwareRoomDisplay::instance()->setClickEnabled(false);
}

void Tutorial::onComplete()
{
    // The store's flag is not touched here: it changes with the store events, or when this object
    // is destroyed.
    GlobalEvents::removeEventListener(TutorialCompleteEvent::TYPE, this, &Tutorial::onComplete);
    HardwareRoomDisplay::instance()->setClickEnabled(true); // the script's last step has left it closed
    if (const auto& player = AppKernel::avatarManager()->localPlayer()) player->display->setAlpha(1);
    QWBackend::gameCenterAchievements()->sendTutorialAchievementReport();
    TutorialHelper::setTutorialComplete();
}

} // namespace game
