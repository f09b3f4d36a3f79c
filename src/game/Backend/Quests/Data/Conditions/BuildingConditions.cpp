#include "game/Backend/Quests/Data/Conditions/BuildingConditions.h"

#include "game/Backend/Authentication/AuthenticationManager.h"
#include "game/Backend/Core.h"
#include "game/Backend/Interactions/Events/FinishBuildingEvent.h"
#include "game/Backend/Interactions/Events/StartCraftingOperationEvent.h"
#include "game/Backend/Interactions/Events/StartMiningOperationPrivateRoomObjectEvent.h"
#include "game/Backend/Interactions/InteractionsManager.h"
#include "game/Backend/Items/Data/ItemBuilding.h"
#include "game/Backend/Items/ItemsManager.h"
#include "game/Backend/LootTables/LootTablesManager.h"
#include "game/Backend/Rooms/Events/PrivateRoomObjectEvent.h"
#include "game/Backend/Rooms/Events/RoomEvents.h"
#include "game/Backend/Rooms/RoomsManager.h"
#include "game/Backend/Store/Events/BuyItemEvent.h"
#include "game/Backend/Store/StoreManager.h"
#include "game/BackendInterfaces/IQuestGoal.h"

#include <algorithm>

namespace game {
namespace {

constexpr const char* UPGRADE = "upgrade";

const ItemBuilding* findBuilding(const std::string& itemId)
{
    return dynamic_cast<const ItemBuilding*>(Core::items()->getItemById(itemId));
}

// Those in the player's safehouse, by what the server has last said.
const RoomsManager::PrivateRoomObjects& ownBuildings()
{
    static const RoomsManager::PrivateRoomObjects none;
    const auto* known = Core::rooms()->getPrivateRoomObjectsHASHByUsername(Core::authentication()->getUsername());
    return known ? *known : none;
}

unsigned countOwnBuildings(const std::string& type, int minLevel)
{
    return static_cast<unsigned>(std::ranges::count_if(ownBuildings(), [&](const auto& entry) {
        return entry.second.type() == type && entry.second.currentLevel() >= minLevel;
    }));
}

bool isOwn(const PrivateRoomObjectData& building, const std::string& type)
{
    return building.username() == Core::authentication()->getUsername() && building.type() == type;
}

// The first entry of a recipe's loot table.
std::string productOf(const std::string& buildingId, const std::string& operation)
{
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
        if (findBuilding(event.itemId()) && (requiredItemId().empty() || requiredItemId() == event.itemId()))
            countOne();
    });
}

void HavePrivateRoomItemCondition::measure() { setCurrentStep(countOwnBuildings(requiredItemId(), 0)); }

void HavePrivateRoomItemCondition::listen()
{
    hear<BuyItemEvent>(Core::store(), BuyItemEvent::BUY_ITEM_EVENT, [this](const BuyItemEvent& event) {
        if (event.itemId() == requiredItemId() && findBuilding(event.itemId())) moveTo(currentStep() + 1);
    });
    // The same buildings arrive each time the player comes home, those bought a moment ago too.
    hear<PrivateRoomObjectEvent>(Core::rooms(), RoomEvents::NEW_PRIVATE_ROOM_OBJECT,
                                 [this](const PrivateRoomObjectEvent& event) {
                                     if (!isOwn(event.object(), requiredItemId())) return;
                                     const unsigned arriving = ownBuildings().contains(event.object().id()) ? 0 : 1;
                                     moveTo(std::max(currentStep(), countOwnBuildings(requiredItemId(), 0) + arriving));
                                 });
}

void FinishBuildingCondition::measure() { setCurrentStep(countOwnBuildings(buildingId(), 1)); }

void FinishBuildingCondition::listen()
{
    hear<FinishBuildingEvent>(Core::interactions(), FinishBuildingEvent::FINISH_BUILDING,
                              [this](const FinishBuildingEvent& event) {
                                  if (event.itemId() == buildingId()) moveTo(totalSteps());
                              });
    hear<PrivateRoomObjectEvent>(Core::rooms(), RoomEvents::NEW_PRIVATE_ROOM_OBJECT,
                                 [this](const PrivateRoomObjectEvent& event) {
                                     if (isOwn(event.object(), buildingId()) && event.object().currentLevel() >= 1)
                                         moveTo(currentStep() + 1);
                                 });
}

void MinePrivateRoomObjectCondition::listen()
{
    hear<PickMineRewardPrivateRoomObjectEvent>(
        Core::interactions(), InteractionsEvents::PICK_MINE_REWARD_PRIVATE_ROOM_OBJECT,
        [this](const PickMineRewardPrivateRoomObjectEvent& event) {
            if (event.objectType() == objectType() && event.miningOperation() != UPGRADE && isQuestAvailable(true))
                countOne();
        });
}

void StartMiningPrivateRoomObjectCondition::listen()
{
    hear<StartMiningOperationPrivateRoomObjectEvent>(Core::interactions(),
                                                     InteractionsEvents::START_MINING_OPERATION_PRIVATE_ROOM_OBJECT,
                                                     [this](const StartMiningOperationPrivateRoomObjectEvent& event) {
                                                         if (event.objectType() == objectType() && isQuestAvailable())
                                                             markComplete();
                                                     });
}

const std::string& CraftCondition::roomName() const { return goal()->roomName(); }

void StartCraftCondition::listen()
{
    hear<StartCraftingOperationEvent>(Core::interactions(), StartCraftingOperationEvent::ON_START_CRAFTING_OPERATION,
                                      [this](const StartCraftingOperationEvent& event) {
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
            const std::string product = productOf(event.objectType(), event.miningOperation());
            if (!product.empty() && product == requiredItemId()) countOne();
        });
}

} // namespace game
