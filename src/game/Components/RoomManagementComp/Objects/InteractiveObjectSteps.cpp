// A step of an object's work, from its turn in the queue to its end.
#include "game/Application/AppKernel.h"
#include "game/Backend/Interactions/Events/ConditionsNotMetEvents.h"
#include "game/Backend/Quests/Data/ContextualState.h"
#include "game/Backend/Rooms/Data/InteractiveObjectDesc.h"
#include "game/BackendInterfaces/IInteractionManager.h"
#include "game/BackendInterfaces/IInventoryManager.h"
#include "game/BackendInterfaces/IQuestsManager.h"
#include "game/Components/AvatarMovementComp/PlayerDisplayData.h"
#include "game/Components/CharacterComp/CharacterView.h"
#include "game/Components/RoomManagementComp/Objects/InteractiveObject.h"
#include "game/Components/RoomManagementComp/RoomDisplayManager.h"
#include "game/Components/Tooltips/InteractiveObjectTooltip.h"
#include "game/Controllers/QueueController.h"
#include "game/Events/OutOfRenewableEvent.h"
#include "game/QWBackend.h"
#include "game/utils/GlobalEvents.h"

#include <algorithm>

namespace game {
namespace {

constexpr const char* IDLE = "IDLE_LEFT_DOWN";

} // namespace

void InteractiveObject::startInteraction()
{
    if (totalSteps() == 0) return endInteraction();
    const std::vector<ItemCount> needed = costs();
    const auto missing = std::ranges::find_if(needed, [](const ItemCount& cost) {
        return QWBackend::inventory()->getItemCount(cost.itemId()) < cost.itemCount();
    });
    if (missing == needed.end()) return askForApproval();
    GlobalEvents::dispatchEvent(OutOfRenewableEvent(missing->itemId(), whileHere([this] { askForApproval(); }),
                                                    whileHere([this] { cancelAll(); })));
}

void InteractiveObject::askForApproval()
{
    const InteractiveObjectDesc& desc = *mInteractiveDescription;
    if (mInteractionApproved || desc.activityConditions.empty() || mCurrentStep > 0) return preformInteraction();
    GlobalEvents::dispatchEvent(ConditionsNotMetEvents(desc.activityConditions, desc.activity, id(),
                                                       whileHere([this] { preformInteraction(); }),
                                                       whileHere([this] { cancelAll(); })));
}

// Windows answer later; by then the object may have gone.
std::function<void()> InteractiveObject::whileHere(std::function<void()> call) const
{
    return [life = life(), call = std::move(call)] {
        if (!life.expired()) call();
    };
}

void InteractiveObject::preformInteraction()
{
    mInteractionApproved = true;
    QWBackend::quests()->queueEvents();
    QWBackend::inventory()->queueEvents();
    BaseRoomObject::startInteraction();
    if (!doInteraction("")) endInteraction();
}

void InteractiveObject::cancelAll()
{
    playIdle();
    AppKernel::queue()->notifyInteractionFailed(*this);
}

bool InteractiveObject::DoBackendInteraction(const std::string& actionId)
{
    const std::string state = mCurrentContextualState ? mCurrentContextualState->stateModifierIdString : "";
    return QWBackend::interactions()->interacteWithObject(RoomDisplayManager::currentRoom(), id(), mCurrentStep, state,
                                                          actionId);
}

bool InteractiveObject::doInteraction(const std::string& actionId)
{
    if (!DoBackendInteraction(actionId)) {
        AppKernel::queue()->notifyInteractionFailed(*this);
        return false;
    }
    ++mCurrentStep;
    playInteractionAnimation();
    return true;
}

void InteractiveObject::playInteractionAnimation()
{
    playInteractionAnimationWithParams(mInteractiveDescription->playerAnimationGroup,
                                       mInteractiveDescription->playerAnimationSound);
}

void InteractiveObject::playIdle() const
{
    if (const auto character = performer()) character->display->setAnimation(IDLE);
}

void InteractiveObject::endInteraction()
{
    playEvents();
    if (mCurrentStep == mTargetStepIndex) playIdle();
    DoEndInteraction();
    BaseRoomObject::endInteraction();
}

void InteractiveObject::DoEndInteraction()
{
    if (!isLastStep()) return;
    resetSteps();
    if (!isIOToolTipIsShowing(*this)) return;
    changeActiveObject();
    cleanUpOverlayDisplay();
}

void InteractiveObject::cancelInteraction()
{
    BaseRoomObject::cancelInteraction();
    if (mTargetStepIndex > 0 && --mTargetStepIndex == 0) resetSteps();
    setToolTipData();
    playEvents();
}

void InteractiveObject::playEvents()
{
    QWBackend::quests()->playEvents();
    QWBackend::inventory()->playEvents();
    QWBackend::interactions()->playEvents();
}

} // namespace game
