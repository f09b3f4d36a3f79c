// The life of a building: finished, making things, waiting to be collected from.
#include "game/Application/AppKernel.h"
#include "game/Application/StringTable.h"
#include "game/Application/StringsTranslator.h"
#include "game/Backend/Interactions/Events/ConditionsNotMetEvents.h"
#include "game/Backend/Interactions/Events/SpeedUpEvent.h"
#include "game/Backend/Interactions/Events/StartInteractionEvent.h"
#include "game/Backend/Items/Data/ItemBuilding.h"
#include "game/Backend/Items/SpecialItemsTypes.h"
#include "game/Backend/Neighbours/Data/NInteractionData.h"
#include "game/Backend/Neighbours/NeighboursConstants.h"
#include "game/Backend/Rooms/Data/PrivateRoomObjectData.h"
#include "game/BackendInterfaces/IInteractionManager.h"
#include "game/BackendInterfaces/IInventoryManager.h"
#include "game/Components/RoomManagementComp/Buildings/InteractionTypeIndication.h"
#include "game/Components/RoomManagementComp/Buildings/PrivateRoomObject.h"
#include "game/Components/RoomManagementComp/Buildings/PrivateRoomObjectTooltip.h"
#include "game/Components/RoomManagementComp/Objects/Steps.h"
#include "game/Components/RoomManagementComp/RoomDisplayManager.h"
#include "game/Controllers/QueueController.h"
#include "game/Events/AnimationRequestEvent.h"
#include "game/Events/OutOfRenewableEvent.h"
#include "game/Events/RoomObjectInteractionEvent.h"
#include "game/QWBackend.h"
#include "game/utils/GlobalEvents.h"
#include "runtime/display/MovieClip.h"

namespace game {
namespace {

constexpr int PROGRESS_BAR_TIMER = 3; // seconds
constexpr double BUBBLE_HEIGHT = 0.1; // above the picture's top, in parts of its height

const std::string& room() { return RoomDisplayManager::currentRoom(); }

} // namespace

// Order matters: place, level and operation are taken over first, and updateState then judges them
// together.
void PrivateRoomObject::setState(const PrivateRoomObjectData& record)
{
    mShouldShowTooltip = true;
    mCreatedOnServer = true;
    // The real level is known from here on, so updateState need not hold a stored building back
    // any longer.
    mPlacedFromStorage = false;
    setPlace(record);
    mProduction->setLevel(record.currentLevel());
    mProduction->begin(record.currentOperation(), record.countDownToEnd());
    updateState();
}

// Makes the steps that need no player: finishing without costs and starting production. A stored
// building at level 0 does neither until setState has brought its record.
void PrivateRoomObject::updateState()
{
    if (!mCreatedOnServer) return;
    if (currentLevel() == 0) {
        if (mPlacedFromStorage)
            mShouldShowTooltip = false; // until the server has told its state
        else if (!mProduction->needFinish())
            sendUpgradeRequest();
    } else if (mProduction->operation().empty()) {
        // The hook may start an operation and so run updateState within this call. The refresh
        // below then shows the newer state.
        onCanStartProduction();
    }
    updateStateDisplay();
}

void PrivateRoomObject::updateStateDisplay()
{
    const Production::State state = mProduction->state();
    // During the work the effect belongs to the queue's entry, so a tick must neither add nor
    // remove it.
    if (!mInteractionInProgress) {
        if (state == Production::STATE_WAITING_FOR_FINISH && mCreatedOnServer)
            addQueueEffect();
        else
            removeQueueEffect();
    }
    // Index 1 is the picture of a building with something to collect, 0 serves the other states.
    setObjectAnimationLabel(state == Production::STATE_WAITING_FOR_PICK ? 1 : 0);
    if (!mBuildingIndication) return;
    // Hidden also while this building is off the ground or the player drags any object in the
    // room.
    const bool isHidden = mInteractionInProgress || !mPlaced || AppKernel::room()->isDraggingObject();
    const std::string income = isHidden ? "" : indication();
    if (income.empty())
        mBuildingIndication->clearIndication();
    else
        mBuildingIndication->setIndication(income, {WorldPosX() + width() / 2, WorldPosY() - height() * BUBBLE_HEIGHT});
}

// Needs both a product and the waiting state, so an item still being made gives an empty string
// and no bubble.
std::string PrivateRoomObject::currentIncome() const
{
    const auto made = product();
    return made && mProduction->state() == Production::STATE_WAITING_FOR_PICK ? made->itemId() : "";
}

void PrivateRoomObject::onTick()
{
    // The state comes from mProduction, which stays ready until it is cleared. The branch can
    // therefore run on any later tick, but it acts only if this building's tooltip is open.
    const bool isReady = mProduction->state() == Production::STATE_WAITING_FOR_PICK;
    if (isReady && isIOToolTipIsShowing(*this)) {
        cleanUpOverlayDisplay(); // its panel speaks of work under way
        changeActiveObject();
    }
    updateStateDisplay();
}

void PrivateRoomObject::onSpeedUp(SpeedUpEvent& event)
{
    // The event names one building, so the others ignore it, as they do an event that is not
    // valid.
    if (event.objectId() != id() || !event.valid()) return;
    mProduction->setSecondsLeft(0);
    // Called directly, so the panel closes and the bubble appears without waiting for the next
    // tick.
    onTick();
}

void PrivateRoomObject::changeMiningTime(int seconds)
{
    // Set before updateState, which reads the state that follows from the new time.
    mProduction->setSecondsLeft(seconds);
    updateState();
}

void PrivateRoomObject::startMining(const std::string& miningId)
{
    const MiningOption* option = mItemData->getMiningById(miningId);
    // Nothing is sent for an id that is not among the item's options.
    if (!option) return;
    QWBackend::interactions()->minePrivateRoomObject(id(), room(), mItemData->itemId(), miningId);
    mProduction->begin(miningId, static_cast<int>(option->miningTime().seconds()));
    updateState();
}

void PrivateRoomObject::sendUpgradeRequest()
{
    QWBackend::interactions()->finishBuildingPrivateRoomObject(id(), mItemData->itemId(), room());
    if (hasEnded()) return; // a quest that is complete now can take the player elsewhere
    // Only after the test above, as the building must not be changed once it has ended. onLevelUp
    // runs between the new level and updateState, so overrides already see the level they were
    // raised to.
    mProduction->setLevel(currentLevel() + 1);
    onLevelUp();
    updateState();
}

// Collects what is ready and frees the building for the next operation. `actionId` is empty when
// the player collects and names the visitor's action otherwise.
void PrivateRoomObject::pickMining(const std::string& actionId)
{
    // Kept from before the clearing, since updateState may start other work while the animation
    // needs the item just collected.
    const MiningOption* option = mProduction->option();
    if (!option) return;
    QWBackend::interactions()->pickMiningReward(id(), room(), currentLevel(), mItemData->itemId(),
                                                mProduction->operation(), actionId);
    if (hasEnded()) return;
    // Has to follow the request, which still reads the operation, and precede updateState, which
    // starts new production only when there is none.
    mProduction->clear();
    updateState();
    if (option->income() && mBuildingIndication)
        GlobalEvents::dispatchEvent(AnimationRequestEvent(AnimationsTypes::COLLECT_MININGS_ANIMATION,
                                                          mBuildingIndication->mc(), option->income()->itemId()));
}

// --- the work of finishing and collecting

void PrivateRoomObject::requestInteraction()
{
    // Comes first, so that the refresh below already hides the bubble.
    mInteractionInProgress = true;
    cleanUpOverlayDisplay();
    updateStateDisplay();
    if (currentLevel() == 0) AppKernel::room()->revealRoomEntity(id()); // how it is finished is worth seeing
    GlobalEvents::dispatchEvent(RoomObjectInteractionEvent(getWalkToPosition(), this));
}

void PrivateRoomObject::onRequestFinish()
{
    cleanUpOverlayDisplay();
    // Needs at least one entry in upgrades(), as front() is undefined on an empty list. The work
    // itself is asked for only through the callback.
    GlobalEvents::dispatchEvent(ConditionsNotMetEvents(mItemData->upgrades().front(), mItemData->displayName(), id(),
                                                       whileHere([this] { requestInteraction(); }), nullptr));
}

// Finishing costs come before energy, so the two are never added up. An empty list means the work
// is free.
std::vector<ItemCount> PrivateRoomObject::workCosts() const
{
    if (mProduction->needFinish()) return mItemData->upgrades().front();
    if (const double energy = mProduction->harvestEnergy(); energy > 0)
        return {ItemCount::createItemCount(SpecialItemsTypes::ENERGY, energy)};
    return {};
}

// Other work or a purchase may have used up what was there when the player asked for it.
bool PrivateRoomObject::canBePaid()
{
    const std::vector<ItemCount> costs = workCosts();
    // Points into `costs`, which must stay alive until the last use below. Null means that
    // everything is there.
    const ItemCount* missing =
        firstMissing(costs, [](const std::string& item) { return QWBackend::inventory()->getItemCount(item); });
    if (!missing) return true;
    playIdle();
    AppKernel::queue()->notifyInteractionFailed(*this);
    // An unfinished building shows its conditions again, so the player can meet them and retry. A
    // finished one names the item that ran short: with 3 energy needed and 2 held, that is energy.
    if (currentLevel() == 0)
        onRequestFinish();
    else
        GlobalEvents::dispatchEvent(OutOfRenewableEvent(missing->itemId()));
    return false;
}

void PrivateRoomObject::startInteraction()
{
    // Tested before the base class starts, so a failed entry has no progress bar and no event of a
    // start.
    if (!canBePaid()) return;
    const MiningOption* option = mProduction->option();
    const std::string text = option                ? option->title()
                             : currentLevel() == 0 ? StringsTranslator::getString(StringTable::FINISHING)
                                                   : mItemData->description();
    BaseRoomObject::startInteraction();
    // Finishing costs are left out of the event, so it lists only the energy of collecting.
    std::vector<ItemCount> spent = currentLevel() == 0 ? std::vector<ItemCount>() : workCosts();
    GlobalEvents::dispatchEvent(StartInteractionEvent(id(), std::move(spent), PROGRESS_BAR_TIMER, text, room()));
    playWork();
}

void PrivateRoomObject::playWork(int repeat)
{
    playInteractionAnimationWithParams(mItemData->playerAnimationGroup(), mItemData->playerAnimationSound(), repeat);
}

void PrivateRoomObject::interactByNeighbor(const std::shared_ptr<PlayerDisplayData>& visitor,
                                           const NInteractionData& action)
{
    BaseRoomObject::interactByNeighbor(visitor, action);
    // Read before the visitor's help is applied. An operation that the help brings to its end is
    // therefore not collected by the same action.
    const Production::State state = mProduction->state();
    const MiningOption* option = mProduction->option();
    if (state == Production::STATE_OPERATION_IN_PROGRESS && option &&
        action.isOpen(NeighboursConstants::ACTION_ACCELERATE))
        changeMiningTime(static_cast<int>(secondsLeft() - option->miningTime().seconds() *
                                                              NeighboursConstants::NEIGHBOUR_ACCELERATE_PCT));
    if (state == Production::STATE_WAITING_FOR_PICK && action.isOpen(NeighboursConstants::ACTION_PICK_MINE_REWARD))
        pickMining(action.actionId());
    // Played once, where the player's own work repeats by the default of playWork.
    playWork(1);
}

void PrivateRoomObject::endInteraction()
{
    // Checked a second time, as the inventory can have changed while the progress bar ran. On
    // failure canBePaid has already told the queue, so nothing more is done here.
    if (!canBePaid()) return;
    playIdle();
    if (currentLevel() == 0)
        sendUpgradeRequest();
    else
        pickMining("");
    BaseRoomObject::endInteraction();
    // The requests above can end the building's life in the room, and then there is no display
    // left to refresh.
    if (!hasEnded()) updateStateDisplay();
}

void PrivateRoomObject::cancelInteraction()
{
    BaseRoomObject::cancelInteraction();
    // Refreshed after the base class, so a bubble hidden for the work can show again if the item
    // still waits.
    updateStateDisplay();
}

} // namespace game
