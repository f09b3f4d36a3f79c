/*
 * Sends the player's character to the target and ends the queue entry when the avatar manager
 * reports an arrival. It listens only between its start and its end or cancellation, so a waiting
 * entry doesn't react to earlier walks.
 */
#include "game/Controllers/QueueCommands/WalkCommand.h"

#include "game/Application/AppKernel.h"
#include "game/Components/AvatarMovementComp/ReachedTargetEvent.h"
#include "game/Controllers/AvatarManager.h"
#include "game/Controllers/QueueController.h"

namespace game {

void WalkCommand::startInteraction()
{
    // Before the walk, which may be over at once.
    AppKernel::avatarManager()->addEventListener(ReachedTargetEvent::REACH_TARGET_EVENT, this,
                                                 &WalkCommand::onReachTarget);
    AppKernel::avatarManager()->walkToTarget(mTarget);
}

void WalkCommand::cancelInteraction()
{
    AppKernel::avatarManager()->removeEventListener(ReachedTargetEvent::REACH_TARGET_EVENT, this,
                                                    &WalkCommand::onReachTarget);
}

void WalkCommand::onReachTarget()
{
    // Stops listening before the queue moves on, since the next entry may be a walk with an
    // arrival of its own.
    cancelInteraction();
    AppKernel::queue()->endInteraction(*this);
}

} // namespace game
