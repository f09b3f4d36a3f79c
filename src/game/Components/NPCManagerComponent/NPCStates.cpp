/*
 * Implements the states of a room's character: at rest, at work and gone. A state is entered with
 * its character, gathers time in update() and names its successor in nextState(). The character
 * pointer set by enterState() is used by the later calls of the working and gone states, so
 * entering has to come first.
 */
#include "game/Components/NPCManagerComponent/NPCStates.h"

#include "game/Backend/Rooms/Data/InteractiveObjectDesc.h"
#include "game/Components/CharacterComp/CharacterView.h"
#include "game/Components/RoomManagementComp/Objects/BaseNPCObject.h"
#include "game/Vantrel/AnimatedCharAbstract.h"

namespace game {
namespace {

constexpr int RESPAWN_SECONDS = 5; // where the object doesn't say
constexpr double FADE_OUT_SECONDS = 2, FADE_IN_SECONDS = 1;

} // namespace

void BaseNPCState::enterState(BaseNPCObject& npc)
{
    mNPCObject = &npc;
    mCurrentTime = 0;
}

std::shared_ptr<BaseNPCState> BaseNPCState::nextState()
{
    // NEVER is -1 and has to be ruled out first, as any time gathered would exceed it.
    const bool isOver = mStateTimeoutInSeconds != NEVER && mCurrentTime >= mStateTimeoutInSeconds;
    return isOver ? generateNextState() : nullptr;
}

void RestingNPCState::enterState(BaseNPCObject& npc)
{
    BaseNPCState::enterState(npc);
    npc.rest();
}

// --- at work

void InteractionNPCState::enterState(BaseNPCObject& npc)
{
    BaseNPCState::enterState(npc);
    CharacterView& view = npc.charView();
    view.setAnimation(std::string(view.animation()));
    // Without an animated character no completion event would come, so the movement counts as done
    // from the start.
    mAnimationCompleted = !view.character();
    if (view.character())
        view.character()->addEventListener(AnimatedCharAbstract::ANIMATION_COMPLETE_EVENT, this,
                                           &InteractionNPCState::onAnimationComplete);
}

void InteractionNPCState::exitState()
{
    // The base clears mNPCObject, so the listener has to be removed before the base is called.
    if (AnimatedCharAbstract* character = mNPCObject ? mNPCObject->charView().character() : nullptr)
        character->removeEventListener(AnimatedCharAbstract::ANIMATION_COMPLETE_EVENT, this,
                                       &InteractionNPCState::onAnimationComplete);
    BaseNPCState::exitState();
}

std::shared_ptr<BaseNPCState> InteractionNPCState::nextState()
{
    if (!mAnimationCompleted || mNPCObject->isInProgress()) return nullptr;
    // Each further step gets a fresh state, which waits for its own animation.
    if (mNPCObject->stepsInQueue() > 0 && !mNPCObject->isLastStep()) return std::make_shared<InteractionNPCState>();
    return std::make_shared<RestingNPCState>();
}

// --- gone

void DieNPCState::enterState(BaseNPCObject& npc)
{
    BaseNPCState::enterState(npc);
    npc.setInteractable(false);
    const int respawn = npc.interactiveDescription().respawnTimeInSeconds();
    // Zero means that the object gives no time. The count starts together with the fade, so of 5
    // seconds the first 2 go to fading and about 3 are spent unseen.
    mStateTimeoutInSeconds = respawn != 0 ? respawn : RESPAWN_SECONDS;
    npc.fade(0, FADE_OUT_SECONDS);
}

void DieNPCState::exitState()
{
    BaseNPCObject& npc = *mNPCObject;
    // The callback holds the character itself, since mNPCObject is null by the time the fade ends.
    // Taps count again only then.
    npc.fade(1, FADE_IN_SECONDS, [&npc] { npc.setInteractable(true); });
    BaseNPCState::exitState();
}

std::shared_ptr<BaseNPCState> DieNPCState::generateNextState()
{
    auto next = std::make_shared<RestingNPCState>();
    next->canBeInterrupted = false;
    return next;
}

} // namespace game
