/*
 * Ties the local player's view to taps, room changes, look changes and sounds. init() subscribes
 * to the events, and initLocalPlayer() supplies the player data that most handlers work on; until
 * then they do nothing. A tap becomes a world point and goes to the movement manager, whose
 * arrival event is raised again from here. A loaded room puts the character on its start tile
 * instead, without a walk.
 */
#include "game/Controllers/AvatarManager.h"

#include "content/Rooms.h"
#include "game/Application/AppKernel.h"
#include "game/Backend/Rooms/Data/RoomData.h"
#include "game/Backend/Rooms/Events/RoomEvent.h"
#include "game/BackendInterfaces/IRoomsManager.h"
#include "game/Components/AvatarMovementComp/AvatarMovementManager.h"
#include "game/Components/AvatarMovementComp/PlayerDisplayData.h"
#include "game/Components/AvatarMovementComp/ReachedTargetEvent.h"
#include "game/Components/CharacterComp/CharacterSoundEvent.h"
#include "game/Components/CharacterComp/CharacterView.h"
#include "game/Components/RoomManagementComp/Events/BackgroundClickEvent.h"
#include "game/Components/RoomManagementComp/RoomDisplayManager.h"
#include "game/Controllers/CharacterCustomizationController.h"
#include "game/Controllers/QueueController.h"
#include "game/Controllers/SoundController.h"
#include "game/Enums/CharacterAnimationsTypes.h"
#include "game/QWBackend.h"
#include "game/Renderer/HardwareRoomDisplay.h"
#include "game/Renderer/TileBasedRoomDisplay/TileMap.h"
#include "game/utils/GlobalEvents.h"
#include "game/utils/HitTest.h"

namespace game {
namespace {

using Looks = CharacterCustomizationController;

// As an effect name in the override table, it mutes that kind of sound.
constexpr const char* SILENCE = "NONE";

} // namespace

// Both are defined here because the header only declares AvatarMovementManager, and a unique_ptr
// needs the complete type to destroy it.
AvatarManager::AvatarManager() = default;
AvatarManager::~AvatarManager() = default;

void AvatarManager::init()
{
    mAvatarMovementManager = std::make_unique<AvatarMovementManager>();
    mAvatarMovementManager->addEventListener(ReachedTargetEvent::REACH_TARGET_EVENT, this,
                                             &AvatarManager::onReachTarget);
    GlobalEvents::addEventListener(RoomEvent::ROOM_BACKGROUND_LOADED, this, &AvatarManager::onRoomBackgroundLoaded);
    GlobalEvents::addEventListener(BackgroundClickEvent::ON_BACKROUND_CLICK, this, &AvatarManager::onBackgroundClick);
    GlobalEvents::addEventListener(Looks::CHAR_LOOK_CHANGE_EVENT, this, &AvatarManager::onLookChange);
}

// Starts fresh player data for the view, so no target or path of an earlier view carries over. The
// sound overrides belong to the manager and stay.
void AvatarManager::initLocalPlayer(const std::shared_ptr<CharacterView>& localPlayer)
{
    mLocalPlayer = std::make_shared<PlayerDisplayData>();
    mLocalPlayer->display = localPlayer;
    mLocalPlayer->movableObject = localPlayer.get();
    localPlayer->addEventListener(CharacterSoundEvent::CHARACTER_SOUND_EVENT, this, &AvatarManager::onSound);
    // Without a saved character the view is hidden until CHAR_CREATED_EVENT.
    if (AppKernel::characterCustomization()->characterExists()) return;
    localPlayer->setVisible(false);
    GlobalEvents::addEventListener(Looks::CHAR_CREATED_EVENT, this, &AvatarManager::onCharCreated);
}

void AvatarManager::onCharCreated()
{
    // A character is created once, so the listener has done its work.
    GlobalEvents::removeEventListener(Looks::CHAR_CREATED_EVENT, this, &AvatarManager::onCharCreated);
    mLocalPlayer->display->setVisible(true);
}

// After the very first save this runs before onCharCreated(), because the look event is dispatched
// first. The character therefore has its new look before it becomes visible.
void AvatarManager::onLookChange()
{
    const auto description = AppKernel::characterCustomization()->characterLook().description();
    if (!mLocalPlayer || !description) return;
    mLocalPlayer->display->setDesc(*description);
    playAnimation(CharacterAnimationsTypes::IDLE);
}

void AvatarManager::playAnimation(const std::string& animation, int repeat)
{
    if (mLocalPlayer) mLocalPlayer->display->setAnimation(animation, repeat);
}

// --- walking

void AvatarManager::walkToTarget(rt::Point target)
{
    // The movement manager is handed nothing but the player data, so the target must be in it
    // before the call. There must be a local player; onBackgroundClick() checks that first.
    mLocalPlayer->target = target;
    mAvatarMovementManager->gotoTarget(mLocalPlayer);
}

void AvatarManager::onReachTarget(ReachedTargetEvent& event)
{
    // Raised again as this object's own event, so that listeners need not know the movement
    // manager.
    dispatchEvent(ReachedTargetEvent(event.playerDisplay()));
}

void AvatarManager::onBackgroundClick(BackgroundClickEvent& event)
{
    // Taps on other things, taps before there is a player, and taps while the queue is busy start
    // no walk.
    if (event.clickType != BackgroundClickEvent::CLICK_WALKABLE_TILE || !mLocalPlayer ||
        AppKernel::queue()->isQueueDoingSomething())
        return;
    const HardwareRoomDisplay& renderer = *HardwareRoomDisplay::instance();
    // The tap is in stage coordinates, but walks need a point of the room's world. The conversion
    // takes the scale and the place of the world's zero point, which is the background's position
    // plus the map's own offset.
    const auto& origin = TileMap::getInstance()->worldZeroPosition;
    walkToTarget(HitTest::getWorldPointFromStagePoint(event.clickPointX, event.clickPointY, renderer.worldScale,
                                                      renderer.bgX() + origin->x(), renderer.bgY() + origin->y()));
}

void AvatarManager::onRoomBackgroundLoaded()
{
    // Comes before the check for a player, so the movement manager is cleared for the new room in
    // either case.
    mAvatarMovementManager->clearAll();
    if (!mLocalPlayer) return;
    const RoomDisplayManager& room = *AppKernel::room();
    // Private rooms share the safehouse's data, whatever the current room is called.
    const IRoomData* data =
        QWBackend::rooms()->getRoomData(room.inPrivateRoom() ? content::SAFEHOUSE : room.currentRoomName());
    if (const TileMap* tiles = TileMap::getInstance(); data && tiles) {
        standOn(*tiles, data->avatarStartPosTile());
        // The start tile itself may not be walkable, and then the closest start point is taken.
        stepAside();
    }
    playAnimation(CharacterAnimationsTypes::IDLE);
}

void AvatarManager::stepAside()
{
    const TileMap* tiles = TileMap::getInstance();
    // With a path the character is on its way, and is not moved from under it.
    if (!mLocalPlayer || !tiles || mLocalPlayer->path) return;
    const std::optional<rt::Point> tile = mLocalPlayer->display->tilePoint();
    if (!tile || tiles->isWalkableTile(*tile)) return;
    standOn(*tiles, AvatarMovementManager::findClosestStartPoint(*tile));
}

// Sets the world position and the tile together. stepAside() reads the tile back, so setting the
// position alone would make it judge the wrong place.
void AvatarManager::standOn(const TileMap& tiles, rt::Point tile)
{
    mLocalPlayer->setPosition(tiles.tileToWorldPoint(static_cast<int>(tile.x), static_cast<int>(tile.y)));
    mLocalPlayer->display->setTilePoint(tile);
}

// --- sounds

void AvatarManager::overrideSound(const std::string& soundTypeName, const std::string& sfxName)
{
    mSoundOverrideTable[soundTypeName] = sfxName;
}

// Animations bring no effects of their own yet.
void AvatarManager::onSound(CharacterSoundEvent& event)
{
    // A kind without an entry plays nothing, just like one that is overridden with SILENCE.
    const auto effect = mSoundOverrideTable.find(event.soundType);
    if (effect != mSoundOverrideTable.end() && effect->second != SILENCE)
        SoundController::playSoundEffect(effect->second);
}

} // namespace game
