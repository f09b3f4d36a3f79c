// The life of a building: finished, making things, waiting to be collected from.
#include "game/Application/AppKernel.h"
#include "game/Application/StringTable.h"
#include "game/Application/StringsTranslator.h"
#include "game/Backend/Interactions/Events/ConditionsNotMetEvents.h"
#include "game/Backend/Interactions/Events/SpeedUpEvent.h"
#include "game/Backend/Interactions/Events/StartInteractionEvent.h"
#include "game/Backend/Items/Data/ItemBuilding.h"
#include "game/Backend/Items/SpecialItemsTypes.h"
#include "game/Backend/Rooms/Data/PrivateRoomObjectData.h"
#include "game/Backend/Rooms/Data/PrivateRoomObjectDesc.h"
#include "game/BackendInterfaces/IInteractionManager.h"
#include "game/BackendInterfaces/IInventoryManager.h"
#include "game/Components/RoomManagementComp/Buildings/BuildingMenu.h"
#include "game/Components/RoomManagementComp/Buildings/InteractionTypeIndication.h"
#include "game/Components/RoomManagementComp/Buildings/PrivateRoomObject.h"
#include "game/Components/RoomManagementComp/Buildings/PrivateRoomObjectTooltip.h"
#include "game/Components/RoomManagementComp/RoomDisplayManager.h"
#include "game/Controllers/QueueController.h"
#include "game/Events/AnimationRequestEvent.h"
#include "game/Events/OutOfRenewableEvent.h"
#include "game/Events/RoomObjectInteractionEvent.h"
#include "game/QWBackend.h"
#include "game/utils/GlobalEvents.h"
#include "runtime/Runtime.h"
#include "runtime/display/MovieClip.h"

#include <algorithm>
#include <cmath>

namespace game {
namespace {

constexpr int PROGRESS_BAR_TIMER = 3; // seconds
constexpr double BUBBLE_HEIGHT = 0.1; // above the picture's top, in parts of its height

// In milliseconds, hence the factors of 1000 wherever it meets seconds.
double now() { return rt::runtime().clock->now(); }
const std::string& room() { return RoomDisplayManager::currentRoom(); }

} // namespace

// Takes over the server's record. The level and mCreatedOnServer must be set before the last call,
// which runs updateState and decides by both.
void PrivateRoomObject::setState(const PrivateRoomObjectData& record)
{
    mShouldShowTooltip = true;
    mCreatedOnServer = true;
    mCurrentLevel = record.currentLevel();
    replaceId(record.id());
    const VisualExtraData place = VisualExtraData::createFromString(record.visualExtraData());
    RoomDisplayManager& manager = *AppKernel::room();
    // The two calls to notifyTileMap enclose the change of place: the first is made while the
    // building still has its old tiles, the second when it has the new ones.
    manager.notifyTileMap(*this, true);
    building().x = place.x;
    building().y = place.y;
    building().dir = place.dir;
    setPositionByTilePoint({double(place.x), double(place.y)});
    manager.notifyTileMap(*this, false);
    changeActiveMiningOption(record.currentOperation(), record.countDownToEnd());
}

// Derives the state from the level, the current operation and the time left. Nothing happens
// before the server knows the building, so no request can name one it has not created.
void PrivateRoomObject::updateState()
{
    if (!mCreatedOnServer) return;
    if (mCurrentLevel == 0) {
        // The level of a building from storage is not known yet, so 0 must not be taken as a
        // reason to finish it again.
        if (mPlacedFromStorage)
            mShouldShowTooltip = false; // until the server has told its state
        else if (needFinish())
            mState = STATE_WAITING_FOR_FINISH;
        else
            sendUpgradeRequest();
    } else if (mCurrentOperation.empty()) {
        // Set before the hook, because an override may start production there, and that changes
        // the state through a nested updateState.
        mState = STATE_IDLE;
        onCanStartProduction();
    } else {
        // An operation with no time left is ready to collect, which also covers a record that
        // arrives with a countdown of 0.
        mState = secondsLeft() > 0 ? STATE_OPERATION_IN_PROGRESS : STATE_WAITING_FOR_PICK;
    }
    updateStateDisplay();
}

void PrivateRoomObject::updateStateDisplay()
{
    // While the player's work is under way the effect is left as it is, so a refresh in the middle
    // does not remove it.
    if (mState == STATE_WAITING_FOR_FINISH)
        addQueueEffect();
    else if (!mInteractionInProgress)
        removeQueueEffect();
    if (visibleMC()) loadBitmapAsset(); // when the art has another picture for this
    if (!mBuildingIndication) return;
    // The bubble is hidden during the work, even though the item still counts as waiting until
    // pickMining clears the operation.
    const std::string income = mInteractionInProgress ? "" : currentIncome();
    if (income.empty())
        mBuildingIndication->clearIndication();
    else
        mBuildingIndication->setIndication(income, {WorldPosX() + width() / 2, WorldPosY() - height() * BUBBLE_HEIGHT});
}

void PrivateRoomObject::onTick()
{
    // Runs once for each operation, as the state has moved on by the next tick. An open tooltip is
    // closed because it was opened for work still in progress.
    if (mState == STATE_OPERATION_IN_PROGRESS && secondsLeft() == 0) {
        mState = STATE_WAITING_FOR_PICK;
        if (isIOToolTipIsShowing(*this)) cleanUpOverlayDisplay();
    }
    updateStateDisplay();
}

void PrivateRoomObject::onSpeedUp(SpeedUpEvent& event)
{
    if (event.objectId() != id() || !event.valid()) return;
    // Moving the end to the present makes secondsLeft return 0, and the direct call of onTick
    // applies that without waiting for the timer.
    mWhenMiningOperationFinishes = now();
    onTick();
}

// --- production

bool PrivateRoomObject::needFinish() const
{
    // True if the first upgrade has costs. The list is tested before front() is called, which is
    // undefined on an empty vector.
    return mCurrentLevel == 0 && !mItemData->upgrades().empty() && !mItemData->upgrades().front().empty();
}

const MiningOption* PrivateRoomObject::currentOption() const { return mItemData->getMiningById(mCurrentOperation); }

int PrivateRoomObject::secondsLeft() const
{
    // Rounds up, so the last part of a second still counts as time left: 4200 ms give 5, 200 ms
    // give 1. Once the end has passed the result stays 0.
    return std::max(0, static_cast<int>(std::ceil((mWhenMiningOperationFinishes - now()) / 1000)));
}

// Returns -1 when nothing is being made or the operation takes no time, which also avoids a
// division by zero. With 15 of 60 seconds left it returns 0.75. Only the upper end is limited: 90
// seconds left of 60 give -0.5, so a caller that needs a part from 0 to 1 must clamp it.
double PrivateRoomObject::getProductionProgressPercentage() const
{
    const MiningOption* option = currentOption();
    if (!option || option->miningTime().seconds() == 0) return -1;
    return std::min(1.0, 1 - (mWhenMiningOperationFinishes - now()) / 1000 / option->miningTime().seconds());
}

void PrivateRoomObject::changeMiningTime(int seconds)
{
    // The end is kept as a moment and not as a counter, so the time left is right however seldom
    // the timer ticks.
    mWhenMiningOperationFinishes = now() + seconds * 1000.0;
    updateState();
}

// The operation is set first, because changeMiningTime runs updateState, which reads it. An empty
// id makes a finished building idle.
void PrivateRoomObject::changeActiveMiningOption(const std::string& miningId, int seconds)
{
    mCurrentOperation = miningId;
    changeMiningTime(seconds);
}

void PrivateRoomObject::startMining(const std::string& miningId)
{
    const MiningOption* option = mItemData->getMiningById(miningId);
    // An id the item does not know is dropped before anything is sent or changed.
    if (!option) return;
    QWBackend::interactions()->minePrivateRoomObject(id(), room(), mItemData->itemId(), miningId);
    changeActiveMiningOption(miningId, static_cast<int>(option->miningTime().seconds()));
}

void PrivateRoomObject::sendUpgradeRequest()
{
    QWBackend::interactions()->finishBuildingPrivateRoomObject(id(), mItemData->itemId(), room());
    // The level rises right after the request, without a look at any answer. onLevelUp then sees
    // the new level, and updateState no longer takes the branch for unfinished buildings.
    ++mCurrentLevel;
    onLevelUp();
    updateState();
}

void PrivateRoomObject::pickMining()
{
    // Looked up before the operation is cleared, as it is still needed for the animation at the
    // end.
    const MiningOption* option = currentOption();
    if (!option) return;
    QWBackend::interactions()->pickMiningReward(id(), room(), mCurrentLevel, mItemData->itemId(), mCurrentOperation);
    // Must be empty before updateState, or the building would count as waiting to be collected
    // from again.
    mCurrentOperation.clear();
    updateState();
    // The animation starts from the bubble, so without one the collecting goes on unseen.
    if (option->income() && mBuildingIndication)
        GlobalEvents::dispatchEvent(AnimationRequestEvent(AnimationsTypes::COLLECT_MININGS_ANIMATION,
                                                          mBuildingIndication->mc(), option->income()->itemId()));
}

// --- the work of finishing and collecting

void PrivateRoomObject::requestInteraction()
{
    // Set before the display is refreshed, so the bubble goes as soon as the player asks and not
    // when the character arrives.
    mInteractionInProgress = true;
    cleanUpOverlayDisplay();
    updateStateDisplay();
    GlobalEvents::dispatchEvent(RoomObjectInteractionEvent(getWalkToPosition(), this));
}

void PrivateRoomObject::onRequestFinish()
{
    // Called when the conditions have been met, perhaps much later, so it first tests whether the
    // building still exists.
    const auto finish = [this, life = life()] {
        if (life.expired()) return;
        // Leaves STATE_WAITING_FOR_FINISH, so the refresh in requestInteraction does not add the
        // queue effect once more.
        mState = STATE_IDLE;
        requestInteraction();
    };
    cleanUpOverlayDisplay();
    GlobalEvents::dispatchEvent(
        ConditionsNotMetEvents(mItemData->upgrades().front(), mItemData->displayName(), id(), finish, nullptr));
}

void PrivateRoomObject::startInteraction()
{
    const MiningOption* option = currentOption();
    std::vector<ItemCount> spent;
    const double energy = mItemData->harvestEnergyCost();
    // Energy is asked for only when a finished building is collected from; finishing is not
    // charged here. With a cost of 3 and 2 in the inventory, the entry fails before the base class
    // has started anything.
    if (mState == STATE_WAITING_FOR_PICK && mCurrentLevel > 0 && option && energy > 0) {
        if (QWBackend::inventory()->getItemCount(SpecialItemsTypes::ENERGY) < energy) {
            GlobalEvents::dispatchEvent(OutOfRenewableEvent(SpecialItemsTypes::ENERGY));
            return AppKernel::queue()->notifyInteractionFailed(*this);
        }
        spent.push_back(ItemCount::createItemCount(SpecialItemsTypes::ENERGY, energy));
    }
    // The running operation's title comes first, then the text for finishing, and the item's
    // description if neither applies.
    const std::string text = option               ? option->title()
                             : mCurrentLevel == 0 ? StringsTranslator::getString(StringTable::FINISHING)
                                                  : mItemData->description();
    BaseRoomObject::startInteraction();
    GlobalEvents::dispatchEvent(StartInteractionEvent(id(), std::move(spent), PROGRESS_BAR_TIMER, text, room()));
    playInteractionAnimationWithParams(mItemData->playerAnimationGroup(), mItemData->playerAnimationSound(), 1);
}

void PrivateRoomObject::endInteraction()
{
    // The level tells which work has just ended: at 0 it was finishing, above that collecting.
    if (mCurrentLevel == 0)
        sendUpgradeRequest();
    else
        pickMining();
    BaseRoomObject::endInteraction();
    updateStateDisplay();
}

void PrivateRoomObject::cancelInteraction()
{
    // Nothing was sent or cleared when the work started, so ending it in the base class and
    // refreshing the display is enough.
    BaseRoomObject::cancelInteraction();
    updateStateDisplay();
}

} // namespace game
