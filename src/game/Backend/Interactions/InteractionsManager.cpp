/*
 * Runs the steps on room objects, the use of consumables and the server's replies to them. An
 * action looks up its object or item, changes the inventory, then opens a transaction in which it
 * sends the request and dispatches its event. Replies come in through the handle_ methods, which
 * turn them into inventory changes and events. The inventory is changed without waiting for an
 * answer, so checks that can refuse an action must come before the first change.
 */
#include "game/Backend/Interactions/InteractionsManager.h"

#include "game/Backend/Collections/Data/CollectionItem.h"
#include "game/Backend/Core.h"
#include "game/Backend/Error/ErrorManager.h"
#include "game/Backend/Interactions/Events/InteractionEventCompleteInternal.h"
#include "game/Backend/Interactions/Events/ItemConsumedEvent.h"
#include "game/Backend/Interactions/Events/LootEvent.h"
#include "game/Backend/Interactions/Events/RoomDecorationsEvent.h"
#include "game/Backend/Interactions/Events/SpeedUpEvent.h"
#include "game/Backend/Interactions/Events/StartInteractionEvent.h"
#include "game/Backend/Interactions/PHP/InteractionPHP.h"
#include "game/Backend/Interactions/PHP/lootMessage.h"
#include "game/Backend/Interactions/PHP/speedUpMessage.h"
#include "game/Backend/Inventory/InventoryManager.h"
#include "game/Backend/Items/Data/ItemEquipment.h"
#include "game/Backend/Items/ItemsManager.h"
#include "game/Backend/Items/SpecialItemsTypes.h"
#include "game/Backend/Metrics/MetricsManager.h"
#include "game/Backend/PHPLayer.h"
#include "game/Backend/Quests/Data/Conditions/ItemConditions.h"
#include "game/Backend/Quests/QuestsManager.h"
#include "game/Backend/Rooms/Data/InteractiveObjectDesc.h"
#include "game/Backend/Rooms/Data/RoomData.h"
#include "game/Backend/Rooms/RoomsManager.h"
#include "game/Backend/SwrveMetrics/SwrveMetricsManager.h"
#include "game/BackendInterfaces/IQuest.h"
#include "game/BackendInterfaces/IQuestGoal.h"

#include <algorithm>

namespace game {
namespace {

// Null, and a report, when the room or the object is unknown.
std::shared_ptr<InteractiveObjectDesc> findObject(const std::string& roomName, const std::string& objectId)
{
    // The lookup in the room is skipped when the room is null, so both failures end in the same
    // report.
    const RoomData* room = Core::rooms()->getRoomData(roomName);
    auto object = room ? room->getInteractiveObjectDesc(objectId) : nullptr;
    if (!object)
        Core::error()->reportError(ErrorManager::SEVERITY_ERROR,
                                   "there is nothing to do with " + objectId + " in the room " + roomName);
    return object;
}

// Searches the goals of the available quests for an unfinished condition that asks for this item.
// It lets useConsumable accept an item that would otherwise do nothing for the player.
bool isWanted(const std::string& consumable)
{
    const auto asksForIt = [&](const IQuestCondition* condition) {
        // Conditions of other kinds give null here and don't count.
        const auto* wanted = dynamic_cast<const ConsumableCondition*>(condition);
        return wanted && !wanted->isComplete() && wanted->requiredItemId() == consumable;
    };
    const auto hasCondition = [&](const IQuestGoal* goal) {
        return std::ranges::any_of(goal->getConditions(), asksForIt);
    };
    return std::ranges::any_of(Core::quests()->getAvailableQuests(), [&](const IQuest* quest) {
        return std::ranges::any_of(quest->getGoals(), hasCondition);
    });
}

} // namespace

// Charges the step unless it is help, sends it, announces it and adds the object's XP. False means
// an unknown room or object, with nothing charged or sent.
bool InteractionsManager::interacteWithObject(Text roomName, Text objectId, int step, Text questId, Text helpActionId)
{
    const auto object = findObject(roomName, objectId);
    if (!object) return false;
    const bool isHelp = !helpActionId.empty();
    if (!isHelp) payStep(*object, step);
    {
        // The block ends the transaction before the XP is added.
        const Transaction transaction;
        PHPLayer::fetchUrl(
            InteractionPHP::buildGetInteractWithObjectUrl(roomName, objectId, questId, step, helpActionId));
        // Help is neither charged nor announced as started, but it still counts for the last step
        // and earns the XP.
        if (!isHelp)
            dispatchEvent(StartInteractionEvent(object->id, object->costs, object->time, object->activityDisplay,
                                                object->roomName));
        Core::metrics()->sendEngagementMetrics(EngagementCatergoris::VENUE, roomName, MetricsVenueActionType::INTERACT,
                                               objectId);
        announceIfLastStep(*object, step, questId);
    }
    Core::inventory()->addToItemCount(SpecialItemsTypes::XP, object->xp);
    return true;
}

// The costs are due at every step, the items among the activity's conditions only at the first. In
// an object of three steps, steps 0, 1 and 2 each take the costs, and step 0 alone takes the
// condition items.
void InteractionsManager::payStep(const InteractiveObjectDesc& object, int step)
{
    for (const ItemCount& cost : object.costs) Core::inventory()->removeFromItem(cost.itemId(), cost.itemCount());
    if (step > 0) return;
    // Some conditions only need the item to be there, so the object is asked about each one before
    // it is removed.
    for (const ItemCount& needed : object.activityConditions)
        if (object.needToRemovePreConditionItem(needed.itemId()))
            Core::inventory()->removeFromItem(needed.itemId(), needed.itemCount());
}

// Called inside the caller's transaction, so that what listeners send on completion belongs to it.
void InteractionsManager::announceIfLastStep(const InteractiveObjectDesc& object, int step, Text questId)
{
    // `step` counts from 0: with 3 steps, 0 and 1 return here and 2 goes on, as 2 + 1 is not below
    // 3.
    if (step + 1 < object.steps) return;
    Core::swrveMetrics()->reportVenueInteractionComplete(object.roomName, object.id);
    dispatchEvent(InteractionEventCompleteInternal(object.roomName, object.id, questId));
}

// Sends the completion of a step that interacteWithObject began. Nothing is charged and no XP is
// added, as both happened at the start.
bool InteractionsManager::completeInteracteWithObject(Text roomName, Text objectId, int step, Text questId,
                                                      Text helpActionId)
{
    const auto object = findObject(roomName, objectId);
    if (!object) return false;
    const Transaction transaction;
    PHPLayer::fetchUrl(
        InteractionPHP::buildGetCompleteInteractWithObjectUrl(roomName, objectId, questId, step, helpActionId));
    announceIfLastStep(*object, step, questId);
    return true;
}

// Caps each reward at what the inventory can still take and changes nothing itself. Empty when the
// item is no equipment, has no rewards, or has no reward that fits.
std::vector<ItemCount> InteractionsManager::gainsOf(Text itemId) const
{
    const auto* item = dynamic_cast<const ItemEquipment*>(Core::items()->getItemById(itemId));
    std::vector<ItemCount> gains;
    if (!item) return gains;
    for (const ItemCount& reward : item->rewards()) {
        // A reward of 30 with room for 12 gives 12; with no room it is left out.
        const double gain = std::min<double>(reward.itemCount(), Core::inventory()->canTake(reward.itemId()));
        if (gain > 0) gains.push_back(ItemCount::createItemCount(reward.itemId(), gain));
    }
    return gains;
}

// Refuses with false, before any change, if the player has none of the item or it can't be
// consumed.
bool InteractionsManager::useConsumable(Text itemId)
{
    const auto* item = dynamic_cast<const ItemEquipment*>(Core::items()->getItemById(itemId));
    if (Core::inventory()->getItemCount(itemId) < 1 || !item || !item->consumable()) return false;
    const std::vector<ItemCount> gains = gainsOf(itemId);
    // Using it up for nothing is refused when it has rewards, none of them fits and no quest wants
    // it. An item without rewards passes.
    if (gains.empty() && !item->rewards().empty() && !isWanted(itemId)) return false;
    // The gains were worked out beforehand, so one reward added here doesn't change the amount of
    // the next.
    for (const ItemCount& gain : gains) Core::inventory()->addToItemCount(gain.itemId(), gain.itemCount());
    Core::inventory()->removeFromItem(itemId, 1);

    const Transaction transaction;
    PHPLayer::fetchUrl(InteractionPHP::buildUseConsumableURL(itemId));
    dispatchEvent(ItemConsumedEvent(itemId));
    return true;
}

// The loot itself has been added when it was granted.
void InteractionsManager::pickLoot(Text roomName, Text lootId, int)
{
    Core::swrveMetrics()->reportLootPickup(roomName, lootId);
    if (const auto* piece = dynamic_cast<const CollectionItem*>(Core::items()->getItemById(lootId)))
        Core::metrics()->sendEngagementMetrics(EngagementCatergoris::COLLECTION, piece->collectionId(),
                                               MetricsCollectionActionTypes::PICK_ITEM, lootId, roomName);
}

// Adds the loot before dispatching, so listeners see the new counts. A failed reply changes
// nothing and sends no event.
void InteractionsManager::handle_loot(const lootMessage& reply)
{
    if (!reply.isOk()) return;
    const std::vector<LootEntry> loot = reply.lootList();
    for (const LootEntry& entry : loot) Core::inventory()->addToItemCount(entry.lootId, entry.lootCount);
    dispatchEvent(LootEvent(loot, reply.objectId(), reply.roomName(), reply.errorCode()));
}

// Dispatches failures as well, so that whoever waits for the speed-up hears of a refusal. Metrics
// count only successes with a price above 0.
void InteractionsManager::handle_speedUp(const speedUpMessage& reply)
{
    const SpeedUpEvent event(reply.objectId(), reply.roomName(), reply.price(), reply.errorCode());
    if (event.valid() && event.price() > 0) Core::swrveMetrics()->reportSpeedupBuilding(event.price());
    dispatchEvent(event);
}

// A failed reply is dropped without an event.
void InteractionsManager::handle_roomDecorations(const roomDecorationsMessage& reply)
{
    if (reply.isOk()) dispatchEvent(RoomDecorationsEvent(reply));
}

} // namespace game
