/*
 * Runs the player's interactions one after another: one entry is active, the others wait in
 * mQueue. A tap becomes up to two entries, a walk or a pause where needed and then the object.
 * Each entry's costs are reserved on adding and released when it ends or is withdrawn, and each
 * change is reported so that the interface can warn of low energy or stamina. Entries may call
 * back into the queue while they are being started or cancelled, so the state is always updated
 * before they are told.
 */
#include "game/Controllers/QueueController.h"

#include "game/Backend/Items/SpecialItemsTypes.h"
#include "game/Backend/Rooms/Events/RoomEvent.h"
#include "game/BackendInterfaces/IInventoryManager.h"
#include "game/Components/RoomManagementComp/Objects/InteractiveObject.h"
#include "game/Controllers/QueueCommands/WaitCommand.h"
#include "game/Controllers/QueueCommands/WalkCommand.h"
#include "game/Events/BalanceItemStateChangeEvent.h"
#include "game/Events/RoomObjectInteractionEvent.h"
#include "game/QWBackend.h"
#include "game/utils/GlobalEvents.h"

namespace game {
namespace {

constexpr unsigned TIME_TO_WAIT_BETWEEN_INTERACTIONS = 600; // ms

// With this much left or less the player is warned.
constexpr int CRITICAL_ENERGY = 22;
constexpr int CRITICAL_STAMINA = 32;

int criticalLevel(const std::string& itemId)
{
    return itemId == SpecialItemsTypes::ENERGY ? CRITICAL_ENERGY : CRITICAL_STAMINA;
}

} // namespace

void QueueController::init()
{
    GlobalEvents::addEventListener(RoomEvent::LEAVE_ROOM, this, &QueueController::onLeaveRoom);
    GlobalEvents::addEventListener(RoomObjectInteractionEvent::TYPE, this, &QueueController::onMakeInteraction);
}

void QueueController::onMakeInteraction(RoomObjectInteractionEvent& event)
{
    // The queue shares ownership, so the object outlives its removal from the room while it is
    // active or waiting.
    const auto object = std::static_pointer_cast<BaseRoomObject>(event.interactionObject()->shared_from_this());
    // No walk is queued when the place to act from is the object's own position.
    if (event.interactionPosition() != rt::Point{object->x(), object->y()})
        addObjectToQueue(std::make_shared<WalkCommand>(event.interactionPosition()));
    // Looks at the last waiting entry, not the active one. If a walk was just queued it is the
    // last, the cast gives null, and no pause is added.
    const auto* last = mQueue.empty() ? nullptr : dynamic_cast<const InteractiveObject*>(mQueue.back().get());
    if (last && last->id() == object->id())
        addObjectToQueue(std::make_shared<WaitCommand>(TIME_TO_WAIT_BETWEEN_INTERACTIONS));
    addObjectToQueue(object);
}

// False during a walk or a pause, which are entries but not room objects.
bool QueueController::isAtWork() const { return dynamic_cast<const BaseRoomObject*>(mActiveObject.get()) != nullptr; }

// Entries may end inside their own start, so nothing is done after telling them.
void QueueController::addObjectToQueue(const Entry& object)
{
    // Reserved before the start, because an entry that ends inside its start releases its costs at
    // once.
    reserve(*object, 1);
    if (mActiveObject) {
        mQueue.push_back(object);
        object->addedToQueue();
    } else {
        // Set before the start, since endInteraction moves the queue on only for the active entry.
        mActiveObject = object;
        object->startInteraction();
    }
}

// An entry that has failed before only releases what it had reserved.
void QueueController::endInteraction(IQueueObject& object)
{
    reserve(object, -1);
    if (mActiveObject.get() == &object) startNext();
}

void QueueController::withdraw(IQueueObject& object)
{
    const auto isIt = [&object](const Entry& entry) { return entry.get() == &object; };
    // An object may wait several times, and each time has reserved its costs, so they are released
    // once for each entry removed.
    for (auto waiting = std::erase_if(mQueue, isIt); waiting > 0; --waiting) reserve(object, -1);
    if (isIt(mActiveObject)) endInteraction(object);
}

void QueueController::startNext()
{
    const Entry ended = std::exchange(mActiveObject, nullptr); // lives until the queue has moved on
    if (mQueue.empty()) return;
    // The local copy keeps the entry alive if it ends inside its own start and mActiveObject is
    // replaced. It is popped first, so that a nested call takes the one after it.
    const Entry next = mActiveObject = mQueue.front();
    mQueue.pop_front();
    next->startInteraction();
}

void QueueController::notifyInteractionFailed(IQueueObject& object)
{
    // Cleared before the cancellation, so that a call of endInteraction from inside it releases
    // costs without starting the next entry.
    const Entry failed = std::exchange(mActiveObject, nullptr);
    object.cancelInteraction();
    cancelWaiting();
}

void QueueController::onLeaveRoom()
{
    if (const Entry active = std::exchange(mActiveObject, nullptr)) active->cancelInteraction();
    cancelWaiting();
    // Reset after the cancellations, because costs released later would push the tally below zero.
    mNeedToSpendHash = {{SpecialItemsTypes::ENERGY, 0}, {SpecialItemsTypes::STAMINA, 0}};
}

void QueueController::cancelWaiting()
{
    // The queue is emptied first, so entries that call back while being cancelled don't change the
    // list being walked.
    for (const Entry& entry : std::exchange(mQueue, {})) entry->cancelInteraction();
}

void QueueController::reserve(const IQueueObject& object, int sign)
{
    for (const ItemCount& cost : object.costs()) {
        const auto tracked = mNeedToSpendHash.find(cost.itemId());
        // Costs of items without an entry in the tally are not reserved.
        if (tracked == mNeedToSpendHash.end()) continue;
        tracked->second += sign * static_cast<int>(cost.itemCount());
        reportBalance();
    }
}

void QueueController::reportBalance() const
{
    for (const auto& [itemId, needed] : mNeedToSpendHash) {
        const int owned = static_cast<int>(QWBackend::inventory()->getItemCount(itemId));
        // What would remain after all reserved actions must exceed the critical level: with 40
        // energy and 17 reserved, 23 is enough; with 18 reserved, 22 is not.
        const bool isEnough = owned - needed > criticalLevel(itemId);
        GlobalEvents::dispatchEvent(BalanceItemStateChangeEvent(itemId, isEnough));
    }
}

} // namespace game
