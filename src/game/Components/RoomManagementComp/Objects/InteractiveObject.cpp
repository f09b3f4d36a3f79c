/*
 * Carries an interactive object from its description through taps to finished steps. init() sets
 * up the steps, the tooltip and the listeners; from then on a tap reaches onClick(), which asks
 * the steps for one more and sends the player walking. The description, the steps, the tooltip and
 * the reset timer have to agree, so a change of steps here is followed by setToolTipData() and,
 * where the picture is concerned, showProgress(). Progress that has a reset time is kept per quest
 * state and comes back through resetSteps(). Records from the server enter through onNew() and
 * overrule what was counted locally.
 */
#include "game/Components/RoomManagementComp/Objects/InteractiveObject.h"

#include "game/Application/AppKernel.h"
#include "game/Backend/Configuration/ConfigurationManager.h"
#include "game/Backend/Quests/Data/ContextualState.h"
#include "game/Backend/Rooms/Data/InteractiveObjectDesc.h"
#include "game/Backend/Rooms/Events/RoomEvents.h"
#include "game/BackendInterfaces/IInteractionManager.h"
#include "game/BackendInterfaces/IRoomsManager.h"
#include "game/Components/RoomManagementComp/Objects/DepletableObject.h"
#include "game/Components/RoomManagementComp/Objects/MutationInteractiveObject.h"
#include "game/Components/RoomManagementComp/Objects/NPCObject.h"
#include "game/Components/RoomManagementComp/RoomDisplayManager.h"
#include "game/Components/Tooltips/InteractiveObjectTooltip.h"
#include "game/Components/Tooltips/TooltipsManager.h"
#include "game/Events/RoomObjectInteractionEvent.h"
#include "game/QWBackend.h"
#include "game/UIUtilities/ModalDialogs/ModalDialogsManager.h"
#include "game/utils/GlobalEvents.h"
#include "runtime/Runtime.h"
#include "runtime/display/InputEvents.h"
#include "runtime/display/MovieClip.h"

namespace game {
namespace {

// Stands in a record's timeTillReset when no reset is pending; onNew() then leaves the timer as it
// is.
constexpr int NOTHING_TO_RESET = -1;
// The end of a fade hides the picture altogether: 0.05 makes it invisible, while 0.1 itself still
// shows.
constexpr double INVISIBLE_BELOW = 0.1;

} // namespace

// The order of the tests decides when a description fits several kinds: a character with
// depletable above 0 still becomes an NPCObject, and the mutation subtype counts only if neither
// earlier test holds.
std::shared_ptr<InteractiveObject> InteractiveObject::createObject(const InteractiveObjectDesc& desc)
{
    if (desc.isCharacter()) return std::make_shared<NPCObject>(desc.id);
    if (desc.depletable > 0) return DepletableObject::createDepletable(desc.id);
    if (desc.interactiveObjectSubType == MutationInteractiveObject::SUB_TYPE)
        return std::make_shared<MutationInteractiveObject>(desc.id);
    return std::make_shared<InteractiveObject>(desc.id);
}

InteractiveObject::InteractiveObject(std::string id)
    : BaseRoomObject(std::move(id)), mResetTimeout(*rt::runtime().loop, 0, 1)
{
    // By now the kept time has run out, so resetSteps() finds nothing to restore and the cycle
    // starts at zero. The finished look has to go first, or showProgress() would still go by it.
    mResetTimeout.onTick(this, [this] {
        mSteps.setLooksFinished(false);
        resetSteps();
        showProgress();
    });
}

InteractiveObject::~InteractiveObject() = default;

// The description must be an InteractiveObjectDesc, since the cast's result is used at once. Steps
// come before the tooltip, which displays them, and the tooltip before refreshContextualState(),
// because a quest state leads to resetSteps() and that writes to the tooltip. The base gets the
// description last, as it is moved away there.
void InteractiveObject::init(std::shared_ptr<DynamicPlacementObjectDesc> desc, LoadComplete callback)
{
    mInteractiveDescription = std::dynamic_pointer_cast<InteractiveObjectDesc>(desc);
    // Height in half tile widths. With a pixelHeight of 90, a scale factor of 1 and a tile width
    // of 60, the level is 90 / 30 = 3.
    mTileLevel = mInteractiveDescription->pixelHeight * ConfigurationManager::deviceScaleFactor() /
                 (ConfigurationManager::TILE_WIDTH() / 2.0);
    mSteps.beginAnew(mInteractiveDescription->steps);
    initTooltip();
    listenToQuests();
    QWBackend::rooms()->addEventListener(RoomEvents::NEW_INTERACTIVE_OBJECT, this, &InteractiveObject::onNew);
    // Takes on a quest's state without fading or loading, as the base's init is still to come.
    refreshContextualState(false);
    BaseRoomObject::init(std::move(desc), std::move(callback));
}

void InteractiveObject::terminate()
{
    // Must come while the tooltip still exists: the events let go here can complete a quest, and a
    // new state would write to the tooltip. Without it the managers would go on holding events for
    // a step that nobody ends.
    playEvents();
    // The fade's callback works on this object, so it must not run on after the end.
    mFade.stop();
    if (mTooltip) AppKernel::ioTooltipsManager()->removeTooltip(shared_from_this());
    mTooltip.reset();
    // The room's definition outlives the object, and the quest may end before the player comes back.
    if (std::exchange(mCurrentContextualState, nullptr)) mInteractiveDescription->resetToDefaultInteractionState();
    BaseRoomObject::terminate();
}

bool InteractiveObject::collidable() const { return mInteractiveDescription->alwaysVisible; }
std::vector<ItemCount> InteractiveObject::costs() const { return mInteractiveDescription->costs; }
int InteractiveObject::xpReward() const { return mInteractiveDescription->xp; }

// --- taps

void InteractiveObject::onMouse(const std::string& type)
{
    const RoomDisplayManager& room = *AppKernel::room();
    const bool isForeign = room.inPrivateRoom() && !room.isLocalPlayerPrivateRoom();
    if (isForeign || objectUnderGloom() || ModalDialogsManager::isModalActive()) return;
    if (type == rt::MouseEvent::CLICK) onClick();
}

// With three steps, the first tap goes only to the base, the second asks for step one and the
// third for step two. Whether the tooltip is showing is noted before the base handles the tap, as
// that may change the answer. Nothing happens while the object is fully transparent or has no
// steps.
void InteractiveObject::onClick()
{
    if (alpha() == 0 || totalSteps() == 0) return;
    const bool isFirstClick = !isIOToolTipIsShowing(*this);
    BaseRoomObject::onClick();
    if (isFirstClick) return;
    // No further tap is expected on an object with a single step or one waiting for its reset, so
    // its overlay closes at once.
    if (totalSteps() == 1 || isUsedUp()) {
        changeActiveObject();
        cleanUpOverlayDisplay();
    }
    if (!mSteps.askForOne()) return;
    setToolTipData();
    GlobalEvents::dispatchEvent(RoomObjectInteractionEvent(getWalkToPosition(), this));
    mInteractionInProgress = true;
}

// With a distance of 2, "e" gives (2, 0) and "n" gives (0, -2). Another direction gives no offset,
// whatever the distance.
rt::Point InteractiveObject::getWalkToOffset() const
{
    const double distance = mInteractiveDescription->playerDistanceIO;
    const std::string& dir = mInteractiveDescription->dir;
    if (dir == "n") return {0, -distance};
    if (dir == "e") return {distance, 0};
    if (dir == "s") return {0, distance};
    if (dir == "w") return {-distance, 0};
    return {};
}

void InteractiveObject::initTooltip()
{
    mTooltip = std::make_unique<InteractiveObjectTooltip>(*this);
    mTooltip->setClickHandler([this] { onMouse(rt::MouseEvent::CLICK); });
    AppKernel::ioTooltipsManager()->addTooltipWithoutRegisterToMouseEvents(shared_from_this(), mTooltip->mc());
    setToolTipData();
}

void InteractiveObject::setToolTipData()
{
    const InteractiveObjectDesc& desc = *mInteractiveDescription;
    mTooltip->setTitle(desc.displayName);
    // A time of 0 means that nothing is being waited for. While the object is used up, only the
    // title and this time are set, and the rest is skipped.
    mTooltip->setTimeToReset(isUsedUp() ? mKeptSteps[stateId()].until : 0);
    if (isUsedUp()) return;
    // Only the first of the costs is shown, though startInteraction() checks the whole list.
    if (!desc.costs.empty()) mTooltip->setEnergy(desc.costs.front().itemId(), desc.costs.front().itemCount());
    mTooltip->setActivity(desc.activity);
    // Shows the target, not the steps done, so a tap counts in the tooltip as soon as it is
    // accepted, before the player has got there.
    mTooltip->setProgress(mSteps.target(), mSteps.total());
    mTooltip->updateDisplay();
}

// --- steps

void InteractiveObject::resetSteps()
{
    // Starts from zero and then puts back what is kept for the present state. The timer is stopped
    // in between because it may belong to the state just left, and the approval lapses with the
    // old cycle.
    mSteps.beginAnew(mInteractiveDescription->steps);
    mInteractionApproved = false;
    mResetTimeout.stop();
    // A state without an entry gets one with until at 0, which lies in the past, so nothing is
    // restored. With 60000 ms left, the kept steps return and the timer runs for just that minute.
    const KeptSteps kept = mKeptSteps[stateId()];
    if (const double left = kept.until - rt::runtime().clock->now(); left > 0) {
        mSteps.restore(kept.done);
        mResetTimeout.setPeriod(left);
        mResetTimeout.restart();
    }
    setToolTipData();
}

// The time runs from the first step on.
void InteractiveObject::keepSteps()
{
    // Objects without a reset time keep nothing and start over with each reset of their steps.
    if (mInteractiveDescription->resetTime <= 0) return;
    KeptSteps& kept = mKeptSteps[stateId()];
    const double now = rt::runtime().clock->now();
    // resetTime is in seconds, the clock in milliseconds. With a resetTime of 60, a step at
    // 1000000 sets until to 1060000; another at 1020000 finds that still ahead and changes only
    // the count.
    if (kept.until <= now) kept.until = now + mInteractiveDescription->resetTime * 1000.0;
    kept.done = currentStep();
}

// The running timer matters as much as the last step: it is what ends this condition, through the
// tick that begins the steps anew.
bool InteractiveObject::isUsedUp() const { return totalSteps() > 0 && isLastStep() && mResetTimeout.running(); }

void InteractiveObject::onNew(rooms::InteractiveObjectEvent& event)
{
    const InteractiveObjectData& record = event.object();
    // The event is sent for other objects of the room too.
    if (record.id != id()) return;
    // Kept even if the record is for a state not shown now, so that resetSteps() finds it when a
    // quest brings that state back. A timeTillReset of 30 gives an until 30000 ms from now.
    if (record.timeTillReset > 0)
        mKeptSteps[record.ioContextualStateQuestId] = {record.currentStep,
                                                       rt::runtime().clock->now() + record.timeTillReset * 1000.0};
    // From here on the visible object changes, so the record must be for the state it is in.
    if (record.ioContextualStateQuestId != stateId()) return;
    mSteps.restore(record.currentStep);
    showProgress();
    if (record.timeTillReset != NOTHING_TO_RESET) {
        mResetTimeout.setPeriod(record.timeTillReset * 1000.0);
        mResetTimeout.restart();
    }
    setToolTipData();
    // A quest's state whose steps are all done by the server's count is reported as complete from
    // here, as no step will be played that could do it.
    if (currentStep() >= totalSteps() && mCurrentContextualState)
        QWBackend::interactions()->completeInteracteWithObject(RoomDisplayManager::currentRoom(), id(), currentStep(),
                                                               stateId());
}

// --- looks

double InteractiveObject::imageAlpha() const { return image() ? image()->alpha() : alpha(); }

void InteractiveObject::setImageAlpha(double value)
{
    // Until the picture is loaded, the object itself takes the value, and imageAlpha() reads it
    // from the same place.
    rt::DisplayObject& shown = image() ? static_cast<rt::DisplayObject&>(*image()) : *this;
    shown.setAlpha(value);
    shown.setVisible(value >= INVISIBLE_BELOW);
}

void InteractiveObject::internalyHandleAssetLoaded()
{
    BaseRoomObject::internalyHandleAssetLoaded();
    if (!visibleMC()) return;
    // A fresh picture knows nothing of the description, so a hidden object has to be made
    // transparent here.
    setImageAlpha(mInteractiveDescription->alwaysVisible ? 1 : 0);
    showProgress();
    setToolTipData();
}

void InteractiveObject::showProgress()
{
    const auto picture = visibleMC() ? visibleMC()->find<rt::MovieClip>("mainSymbol.image") : nullptr;
    std::vector<std::string> labels;
    // Without a loaded picture the list stays empty, and pictureIndex() must cope with that.
    if (picture)
        for (const rt::FrameLabel& label : picture->currentLabels()) labels.push_back(label.name);
    setObjectAnimationLabel(mSteps.pictureIndex(labels));
}

} // namespace game
