/*
 * Turns animation requests, which arrive as global events, into animation objects and owns them
 * until they have completed. Requests count just between the loading of a room and leaving it; the
 * frame listener lives for the same span. make() picks the class by the request's type and the
 * layer by what the animation is about.
 */
#include "game/Animations/AnimationsController.h"

#include "game/Animations/CollectAnimations.h"
#include "game/Animations/LoseReceiveAnimation.h"
#include "game/Animations/RewardAnimation.h"
#include "game/Application/AppKernel.h"
#include "game/Backend/Configuration/ConfigurationManager.h"
#include "game/Backend/Interactions/Events/InteractionsEvents.h"
#include "game/Backend/Rooms/Events/RoomEvent.h"
#include "game/BackendInterfaces/IInteractionManager.h"
#include "game/Components/HUDComp/IHUDPublic.h"
#include "game/Components/RoomManagementComp/RoomDisplayManager.h"
#include "game/Controllers/AvatarManager.h"
#include "game/Enums/CharacterAnimationsTypes.h"
#include "game/Events/AnimationRequestEvent.h"
#include "game/QWBackend.h"
#include "game/UIUtilities/ModalDialogs/ModalDialogsManager.h"
#include "game/UIUtilities/TimeManager.h"
#include "game/utils/GlobalEvents.h"
#include "runtime/display/MovieClip.h"

#include <algorithm>

namespace game {
namespace {

constexpr double REWARD_DELAY_STEP = 0.3; // seconds between two pieces of loot

} // namespace

AnimationsController::AnimationsController(std::shared_ptr<rt::DisplayObjectContainer> textLayer)
    : mTextLayer(std::move(textLayer))
{
    using Self = AnimationsController;
    // Neither text layer takes part in mouse input, so the texts don't block clicks on what lies
    // below them.
    mTextLayer->mouseEnabled = false;
    mTextLayer->mouseChildren = false;
    mRoomTexts->mouseEnabled = false;
    mRoomTexts->mouseChildren = false;
    GlobalEvents::addEventListener(AnimationRequestEvent::ON_ANIMATION_REQUEST, this, &Self::onRequest);
    GlobalEvents::addEventListener(RoomEvent::LEAVE_ROOM, this, &Self::onLeaveRoom);
    GlobalEvents::addEventListener(RoomEvent::ROOM_LOADED, this, &Self::onRoomLoaded);
    QWBackend::interactions()->addEventListener(InteractionsEvents::ON_START_INTERACTION, this,
                                                &Self::onStartInteraction);
}

void AnimationsController::onRoomLoaded()
{
    mInRoom = true;
    // Drops leftovers in case a room is loaded without the previous one having been left.
    mRunning.clear();
    // These texts hang on the room's own clip and so follow its position; they are attached again
    // with each loaded room.
    AppKernel::room()->mc()->addChild(mRoomTexts);
    GlobalEvents::addEventListener("enterFrame", this, &AnimationsController::onFrame);
}

void AnimationsController::onLeaveRoom()
{
    // Tests and clears the flag in one step, so leaving twice, or before a room was loaded, does
    // nothing.
    if (!std::exchange(mInRoom, false)) return;
    // Destroys unfinished animations too; they don't run on into the next room.
    mRunning.clear();
    AppKernel::avatarManager()->playAnimation(CharacterAnimationsTypes::IDLE);
    GlobalEvents::removeEventListener("enterFrame", this, &AnimationsController::onFrame);
}

void AnimationsController::onFrame()
{
    mRoomTexts->setVisible(!ModalDialogsManager::isModalActive()); // some windows have a hole in their middle
    // mRunning holds the sole ownership, so removing an animation also destroys it.
    std::erase_if(mRunning, [](const auto& animation) { return animation->completed(); });
}

void AnimationsController::onRequest(AnimationRequestEvent& event)
{
    // Requests outside a room are dropped and not kept for the next one.
    if (!mInRoom) return;
    // An unknown type gives null and is ignored.
    if (auto animation = make(event)) mRunning.push_back(std::move(animation));
}

// Spreads rewards that come together. Three requests at second 10 get delays of 0, 0.3 and 0.6,
// and mNextReward moves to 10.9. A request at second 12 finds that time passed and starts at once.
// Each call books a slot, so call it once for each reward.
double AnimationsController::takeRewardDelay()
{
    const double now = TimeManager::frameTime(), start = std::max(now, mNextReward);
    mNextReward = start + REWARD_DELAY_STEP;
    return start - now;
}

// Compares the type by text and takes from the event just what the chosen class needs.
std::unique_ptr<IAnimation> AnimationsController::make(const AnimationRequestEvent& event)
{
    const std::string& type = event.animationType();
    const auto& clip = event.objectMC();
    if (type == AnimationsTypes::INVENTORY_ITEM_ANIMATION) {
        const IHUDPublic& hud = *AppKernel::hud();
        // The item flies to the menu button on an iPhone and to the inventory button elsewhere.
        // The pointer is dereferenced below, so the HUD must have that button.
        const auto bag = ConfigurationManager::isIPhone() ? hud.menuButton() : hud.inventoryButton();
        return std::make_unique<InventoryItemAnimation>(clip, mTextLayer, *bag);
    }
    // The delay is taken inside this branch, so other types don't use up slots.
    if (type == AnimationsTypes::REWARD_ITEM_ANIMATION)
        return std::make_unique<RewardAnimation>(clip, takeRewardDelay(), event.onComplete());
    if (type == AnimationsTypes::REWARDS_COLLECT_ANIMATION)
        return std::make_unique<RewardCollectAnimation>(clip, mTextLayer, event.objectType());
    if (type == AnimationsTypes::COLLECTION_ITEM_ANIMATION)
        return std::make_unique<CollectionItemAnimation>(clip, mTextLayer, event.point());
    // This class takes the clip by reference, so the request must carry one.
    if (type == AnimationsTypes::COLLECT_MININGS_ANIMATION)
        return std::make_unique<CollectMiningAnimation>(*clip, mTextLayer, event.objectType());
    // Texts about the room go to the layer that onFrame() hides behind modal windows; the others
    // stay visible on the general layer.
    if (type == AnimationsTypes::LOSE_RECEIVE_ANIMATION)
        return std::make_unique<LoseReceiveAnimation>(event.extraParam().isAboutRoom ? mRoomTexts : mTextLayer,
                                                      event.point(), event.extraParam());
    return nullptr;
}

} // namespace game
