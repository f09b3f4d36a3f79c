/*
 * Runs a neighbour's visit from the offer in his tooltip to his fading out. Once accepted, he goes
 * round a loop: walkToNext() picks a building, the walker's REACH_TARGET_EVENT calls work(), and
 * work() calls walkToNext() again after a pause. mPosition, the place in the list of actions, only
 * moves forward, so the loop ends in leave().
 */
#include "game/Components/NPCManagerComponent/VisitorNPCObject.h"

#include "game/Application/AppKernel.h"
#include "game/Components/AvatarMovementComp/AvatarMovementManager.h"
#include "game/Components/AvatarMovementComp/PlayerDisplayData.h"
#include "game/Components/AvatarMovementComp/ReachedTargetEvent.h"
#include "game/Components/NPCManagerComponent/NPCManager.h"
#include "game/Components/RoomManagementComp/RoomDisplayManager.h"
#include "game/Components/Tooltips/VisitorsNPCTooltip.h"
#include "runtime/Runtime.h"
#include "runtime/display/MovieClip.h"

namespace game {
namespace {

constexpr double WORK_MS = 3000;
constexpr double FADE_SECONDS = 1.2;

} // namespace

VisitorNPCObject::~VisitorNPCObject() = default;

void VisitorNPCObject::initExtraData()
{
    // The answer ends the tooltip, whose button brings it.
    const auto later = [this](void (VisitorNPCObject::*answer)()) {
        // The button calls the outer function, which merely posts the answer. By the time the
        // inner one destroys the tooltip, the button's own call is over.
        return [this, answer] { rt::runtime().loop->post(this, [this, answer] { (this->*answer)(); }); };
    };
    mTooltip = std::make_unique<VisitorsNPCTooltip>();
    mTooltip->setFBPortrait(playerUserName());
    mTooltip->setAcceptCB(later(&VisitorNPCObject::accept));
    mTooltip->setDismissCB(later(&VisitorNPCObject::dismiss));
    extraItemLocator()->addChild(mTooltip->mc());
}

void VisitorNPCObject::terminate()
{
    // Works at any stage of the visit, as resetting a tooltip or walker that is already gone does
    // nothing.
    highlight(false);
    mTooltip.reset();
    mWalker.reset();
    PlayerNPCObject::terminate();
}

// There is nothing to do with him but to answer.
void VisitorNPCObject::onClick()
{
    if (!mTooltip) return;
    mTooltip->setMouseOverState();
    highlight(true);
}

std::shared_ptr<BaseRoomObject> VisitorNPCObject::buildingOf(const NInteractionData& action) const
{
    // Also null when the object found is of another kind than BaseRoomObject.
    return std::dynamic_pointer_cast<BaseRoomObject>(AppKernel::room()->getRoomObject(action.buildingId()));
}

void VisitorNPCObject::highlight(bool shown) const
{
    // Passes over actions that are complete and buildings that aren't in the room.
    for (const NInteractionData& action : mActions.interactionsList())
        if (const auto building = action.complete() ? nullptr : buildingOf(action)) building->highlightObject(shown);
}

void VisitorNPCObject::accept()
{
    highlight(false);
    mTooltip.reset();
    mWalker = std::make_unique<AvatarMovementManager>();
    // The listener is there before the first walk, so a target reached at once still leads to
    // work().
    mWalker->addEventListener(ReachedTargetEvent::REACH_TARGET_EVENT, this, &VisitorNPCObject::work);
    walkToNext();
}

const NInteractionData* VisitorNPCObject::currentAction() const
{
    const auto& actions = mActions.interactionsList();
    return mPosition < actions.size() ? &actions[mPosition] : nullptr;
}

// Skips what is complete or has no building here. If that holds for the first two of three
// actions, mPosition goes from 0 to 2; if it holds for the third as well, he leaves.
void VisitorNPCObject::walkToNext()
{
    while (currentAction() && (currentAction()->complete() || !buildingOf(*currentAction()))) ++mPosition;
    if (!currentAction()) return leave();
    playerDisplay()->target = buildingOf(*currentAction())->getWalkToPosition();
    mWalker->gotoTarget(playerDisplay());
}

void VisitorNPCObject::work()
{
    if (!currentAction()) return;
    // Looked up again, as the building may have gone during the walk. The position moves on either
    // way, so no action is tried twice.
    if (const auto building = buildingOf(*currentAction()))
        building->interactByNeighbor(playerDisplay(), *currentAction());
    ++mPosition;
    rt::runtime().loop->after(WORK_MS, this, [this] { walkToNext(); });
}

void VisitorNPCObject::leave()
{
    highlight(false);
    mTooltip.reset();
    fade(0, FADE_SECONDS, [this] {
        // He stays in the room until the fade has ended. shared_from_this() needs an object owned
        // by a shared pointer, as createAndAddPlayerNPC() makes it.
        AppKernel::npcManager()->removeNPCObject(std::static_pointer_cast<BaseNPCObject>(shared_from_this()));
    });
}

} // namespace game
