// A step of an object's work, from its turn in the queue to its end.
#include "game/Application/AppKernel.h"
#include "game/Backend/Interactions/Events/ConditionsNotMetEvents.h"
#include "game/Backend/Neighbours/Data/NInteractionData.h"
#include "game/Backend/Neighbours/NeighboursConstants.h"
#include "game/Backend/Rooms/Data/InteractiveObjectDesc.h"
#include "game/BackendInterfaces/IInteractionManager.h"
#include "game/BackendInterfaces/IInventoryManager.h"
#include "game/BackendInterfaces/IQuestsManager.h"
#include "game/Components/AvatarMovementComp/PlayerDisplayData.h"
#include "game/Components/RoomManagementComp/Objects/InteractiveObject.h"
#include "game/Components/RoomManagementComp/RoomDisplayManager.h"
#include "game/Components/Tooltips/InteractiveObjectTooltip.h"
#include "game/Controllers/QueueController.h"
#include "game/Events/OutOfRenewableEvent.h"
#include "game/QWBackend.h"
#include "game/utils/GlobalEvents.h"

namespace game {

// Checks come in order: are there steps left to do, can the costs be paid, does the player agree.
// Each may end the turn, and only preformInteraction() starts the work. It can run several times
// for one turn, as a refill calls it again.
void InteractiveObject::startInteraction()
{
    if (totalSteps() == 0) { // a quest has closed it while it waited
        removeQueueEffect();
        return endInteraction();
    }
    // costs() returns a fresh list, so it is held here for as long as missing points to one of its
    // entries.
    const std::vector<ItemCount> needed = costs();
    const ItemCount* missing =
        firstMissing(needed, [](const std::string& item) { return QWBackend::inventory()->getItemCount(item); });
    if (!missing) return askForApproval();
    // After a refill something else may have become short.
    GlobalEvents::dispatchEvent(OutOfRenewableEvent(missing->itemId(), whileHere([this] { startInteraction(); }),
                                                    whileHere([this] { cancelAll(); })));
}

// Asks once per cycle. The flag covers the steps after the first, until resetSteps() clears it;
// the test of currentStep() covers a half-finished cycle that was restored, where the flag is
// false though work has begun.
void InteractiveObject::askForApproval()
{
    const InteractiveObjectDesc& desc = *mInteractiveDescription;
    if (mInteractionApproved || desc.activityConditions.empty() || currentStep() > 0) return preformInteraction();
    GlobalEvents::dispatchEvent(ConditionsNotMetEvents(desc.activityConditions, desc.activity, id(),
                                                       whileHere([this] { preformInteraction(); }),
                                                       whileHere([this] { cancelAll(); })));
}

void InteractiveObject::preformInteraction()
{
    mInteractionApproved = true;
    // Must precede doInteraction(), so that what the step sets off in quests and inventory waits
    // until its animation is over.
    holdEvents();
    mShouldShowTooltip = false; // the progress bar has its place
    if (isIOToolTipIsShowing(*this)) cleanUpOverlayDisplay();
    BaseRoomObject::startInteraction();
    // On failure the queue has been told already; endInteraction() is still needed to let the held
    // events go and allow the tooltip again.
    if (!doInteraction("")) endInteraction();
}

// For a player who declines the refill or the conditions. It only reports to the queue; the step
// asked for is taken back in cancelInteraction().
void InteractiveObject::cancelAll()
{
    playIdle();
    AppKernel::queue()->notifyInteractionFailed(*this);
}

bool InteractiveObject::DoBackendInteraction(const std::string& actionId)
{
    // currentStep() is sent as it stands before this step is counted.
    return QWBackend::interactions()->interacteWithObject(RoomDisplayManager::currentRoom(), id(), currentStep(),
                                                          stateId(), actionId);
}

bool InteractiveObject::doInteraction(const std::string& actionId)
{
    // Nothing is counted until the interaction is accepted. keepSteps() has to follow perform(),
    // since it stores the new count.
    if (!DoBackendInteraction(actionId)) {
        AppKernel::queue()->notifyInteractionFailed(*this);
        return false;
    }
    mSteps.perform();
    keepSteps();
    playInteractionAnimation();
    return true;
}

void InteractiveObject::playInteractionAnimation()
{
    playInteractionAnimationWithParams(mInteractiveDescription->playerAnimationGroup,
                                       mInteractiveDescription->playerAnimationSound);
}

void InteractiveObject::endInteraction()
{
    mShouldShowTooltip = true;
    playEvents();
    if (hasEnded()) return; // a quest that is complete now can take the player elsewhere
    playEndInteraction();
    BaseRoomObject::endInteraction();
}

void InteractiveObject::playEndInteraction()
{
    if (mSteps.isUpToDate()) playIdle();
    DoEndInteraction();
}

// Goes straight to doInteraction(), so neither costs nor conditions are checked and no events are
// held back. An object whose steps are all done gets no further one, but its tooltip and picture
// are still refreshed.
void InteractiveObject::interactByNeighbor(const std::shared_ptr<PlayerDisplayData>& visitor,
                                           const NInteractionData& action)
{
    BaseRoomObject::interactByNeighbor(visitor, action);
    if (action.isOpen(NeighboursConstants::ACTION_INTERACT) && currentStep() < totalSteps())
        doInteraction(action.actionId());
    mTooltip->setProgress(currentStep(), totalSteps());
    mSteps.restore(currentStep());
    playEndInteraction();
}

void InteractiveObject::DoEndInteraction()
{
    if (!isLastStep()) return showProgress();
    // Set before the reset: the count may go back to zero there, yet the picture should stay
    // finished. The timer's tick or a new quest state changes that later.
    mSteps.setLooksFinished(true);
    resetSteps();
    showProgress();
    if (!isIOToolTipIsShowing(*this)) return;
    changeActiveObject();
    cleanUpOverlayDisplay();
}

void InteractiveObject::cancelInteraction()
{
    BaseRoomObject::cancelInteraction();
    mShouldShowTooltip = true;
    // If nothing is done or asked for any more, the cycle starts over and the approval is asked
    // for again. With steps already done, they stay and only the last request goes.
    mSteps.takeBackOne();
    if (mSteps.target() == 0) resetSteps();
    setToolTipData();
    // Last, because a quest event let go here may change the object's state, and by then steps and
    // tooltip must be in order.
    playEvents();
}

// Needs a matching playEvents(), or quests and inventory stay silent for the whole game, not just
// for this object.
void InteractiveObject::holdEvents()
{
    mIsAtWork = true;
    QWBackend::quests()->queueEvents();
    QWBackend::inventory()->queueEvents();
}

void InteractiveObject::playEvents()
{
    // Ending, cancelling and terminating all come through here, and one step may meet two of them.
    // The flag falls before the events play, so a listener that leads back here doesn't play them
    // twice.
    if (!std::exchange(mIsAtWork, false)) return;
    QWBackend::quests()->playEvents();
    QWBackend::inventory()->playEvents();
    QWBackend::interactions()->playEvents();
}

} // namespace game
