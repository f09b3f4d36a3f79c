/*
 * Conditions about the player's buildings: buying, owning, mining and crafting. Each listen hears
 * one event of the store, the rooms or the interactions manager, filters it by item, type or
 * operation, and passes it on to the counting of BaseCondition. OwnBuildingsCondition differs in
 * that it recounts the game's state instead of adding up events. They also differ in whether the
 * quest must have been opened before an event counts.
 */
#include "game/Backend/Quests/Data/Conditions/BuildingConditions.h"

#include "game/Backend/Authentication/AuthenticationManager.h"
#include "game/Backend/Core.h"
#include "game/Backend/Interactions/Events/StartCraftingOperationEvent.h"
#include "game/Backend/Interactions/Events/StartMiningOperationPrivateRoomObjectEvent.h"
#include "game/Backend/Interactions/InteractionsManager.h"
#include "game/Backend/Items/Data/ItemBuilding.h"
#include "game/Backend/Items/ItemsManager.h"
#include "game/Backend/LootTables/LootTablesManager.h"
#include "game/Backend/Rooms/Events/RoomEvents.h"
#include "game/Backend/Rooms/RoomsManager.h"
#include "game/Backend/Store/Events/BuyItemEvent.h"
#include "game/Backend/Store/StoreManager.h"
#include "game/BackendInterfaces/IQuestGoal.h"

#include <algorithm>

namespace game {
namespace {

// Collecting a finished upgrade raises the same event as collecting from a mine, and this
// operation id tells them apart.
constexpr const char* UPGRADE = "upgrade";

// Null when the item is unknown or is no building, since dynamic_cast gives null in both cases.
const ItemBuilding* findBuilding(const std::string& itemId)
{
    return dynamic_cast<const ItemBuilding*>(Core::items()->getItemById(itemId));
}

// The first entry of a recipe's loot table.
std::string productOf(const std::string& buildingId, const std::string& operation)
{
    // Each lookup can fail, and then the result is empty: for an unknown or non-crafting building,
    // an unknown operation, or a missing or empty loot table.
    const ItemBuilding* building = findBuilding(buildingId);
    if (!building || building->roomObjectSubType() != ItemBuilding::TYPE_CRAFTING) return {};
    const MiningOption* option = building->getMiningById(operation);
    const LootTableData* table = option ? Core::lootTables()->getLootTable(option->lootTable()) : nullptr;
    return table && !table->lootItems().empty() ? table->lootItems().front().itemId() : "";
}

} // namespace

void BuyPrivateRoomItemCondition::listen()
{
    hear<BuyItemEvent>(Core::store(), BuyItemEvent::BUY_ITEM_EVENT, [this](const BuyItemEvent& event) {
        // An empty required id accepts any building, but other items never count. Whether the
        // quest is open plays no part here.
        if (findBuilding(event.itemId()) && (requiredItemId().empty() || requiredItemId() == event.itemId()))
            countOne();
    });
}

void OwnBuildingsCondition::measure()
{
    const auto* known = Core::rooms()->getPrivateRoomObjectsHASHByUsername(Core::authentication()->getUsername());
    // Counts 0 while the player's objects aren't known. With a minimum level of 3, buildings of
    // the right type at levels 1, 3 and 4 give 2.
    setCurrentStep(!known ? 0 : static_cast<unsigned>(std::ranges::count_if(*known, [this](const auto& entry) {
        return entry.second.type() == mType && entry.second.currentLevel() >= mMinLevel;
    })));
}

void OwnBuildingsCondition::listen()
{
    hear<rt::Event>(Core::rooms(), RoomEvents::OWN_BUILDINGS_CHANGED, [this](const rt::Event&) {
        // measure only sets the step; moveTo with that same step adds the check for completion. As
        // it is a fresh count, the step can also go down.
        measure();
        moveTo(currentStep());
    });
}

void MinePrivateRoomObjectCondition::listen()
{
    hear<PickMineRewardPrivateRoomObjectEvent>(
        Core::interactions(), InteractionsEvents::PICK_MINE_REWARD_PRIVATE_ROOM_OBJECT,
        [this](const PickMineRewardPrivateRoomObjectEvent& event) {
            // The true lets the collecting count even when the player has yet to open the quest.
            if (event.objectType() == objectType() && event.miningOperation() != UPGRADE && isQuestAvailable(true))
                countOne();
        });
}

void StartMiningPrivateRoomObjectCondition::listen()
{
    hear<StartMiningOperationPrivateRoomObjectEvent>(Core::interactions(),
                                                     InteractionsEvents::START_MINING_OPERATION_PRIVATE_ROOM_OBJECT,
                                                     [this](const StartMiningOperationPrivateRoomObjectEvent& event) {
                                                         // Completes at the first matching start, whatever
                                                         // the number of steps, but not while the quest is
                                                         // new, unless it is a daily one.
                                                         if (event.objectType() == objectType() && isQuestAvailable())
                                                             markComplete();
                                                     });
}

const std::string& CraftCondition::roomName() const { return goal()->roomName(); }

void StartCraftCondition::listen()
{
    hear<StartCraftingOperationEvent>(Core::interactions(), StartCraftingOperationEvent::ON_START_CRAFTING_OPERATION,
                                      [this](const StartCraftingOperationEvent& event) {
                                          // Building type and recipe must both match, so another
                                          // recipe in the same building doesn't count.
                                          if (event.objectType() == objectType() &&
                                              event.craftingOperation() == craftingOptionId() && isQuestAvailable())
                                              countOne();
                                      });
}

void HarvestCraftingItemCondition::listen()
{
    hear<PickMineRewardPrivateRoomObjectEvent>(
        Core::interactions(), InteractionsEvents::PICK_MINE_REWARD_PRIVATE_ROOM_OBJECT,
        [this](const PickMineRewardPrivateRoomObjectEvent& event) {
            // Compares what the recipe makes, not the recipe's id, so any building that makes the
            // required item will do. The check for an empty product keeps a failed lookup from
            // matching an empty required id.
            const std::string product = productOf(event.objectType(), event.miningOperation());
            if (!product.empty() && product == requiredItemId()) countOne();
        });
}

} // namespace game
