#include "game/Components/QuestDetailsComp/GoalAction.h"

#include "game/Application/AppKernel.h"
#include "game/Application/StringTable.h"
#include "game/Application/StringsTranslator.h"
#include "game/Backend/Items/Data/ItemBuilding.h"
#include "game/Backend/Quests/Data/Conditions/BuildingConditions.h"
#include "game/Backend/Quests/Data/Conditions/ExploreAreaCondition.h"
#include "game/Backend/Quests/Data/Conditions/ItemConditions.h"
#include "game/Backend/Quests/Data/Conditions/ObjectConditions.h"
#include "game/Backend/Quests/Data/Conditions/RivalConditions.h"
#include "game/Backend/Rooms/Data/RoomData.h"
#include "game/BackendInterfaces/IInventoryManager.h"
#include "game/BackendInterfaces/IItemsManager.h"
#include "game/BackendInterfaces/IQuestGoal.h"
#include "game/Components/MiningWindowComp/CraftingWindowItemData.h"
#include "game/Components/QuestDetailsComp/IQuestDetails.h"
#include "game/Components/RoomManagementComp/Buildings/PrivateRoomCrafting.h"
#include "game/Components/RoomManagementComp/RoomDisplayManager.h"
#include "game/QWBackend.h"

#include <algorithm>

namespace game {
namespace {

template <class Condition>
const Condition* as(const IQuestCondition& condition)
{
    return dynamic_cast<const Condition*>(&condition);
}

GoalAction showMe(IQuestDetails& logic, const std::string& target)
{
    return {"showMeButton", [&logic, target] { logic.showItemInRoom(target); }, "", target};
}

GoalAction goThere(IQuestDetails& logic, const IQuestGoal& goal)
{
    return {"goThereButton", [&logic, &goal] { logic.navigateToRoom(goal.roomName(), goal); }, ""};
}

// Can be done in any room.
GoalAction anywhere(IQuestDetails& logic, const IQuestCondition& condition)
{
    if (as<HaveNeighboursCondition>(condition)) return {"inviteFriendsButton", [&logic] { logic.inviteFriends(); }, ""};
    if (const auto* wear = as<WearItemCondition>(condition))
        return {"goToStoreButton",
                [&logic, category = wear->requiredItemCategory()] { logic.openAvatarCouture(category); }, ""};
    if (const auto* consumable = as<ConsumableCondition>(condition)) {
        const std::string item = consumable->requiredItemId();
        if (QWBackend::inventory()->getItemCount(item) == 0) return {};
        return {"goToInventoryButton",
                [&logic, target = rt::Json::object({{"cat", "CONSUMABLES"}, {"itemId", item}})] {
                    logic.openInventoryWindow(target);
                },
                ""};
    }
    return {};
}

// Something to look at in the goal's own room.
GoalAction inGoalsRoom(IQuestDetails& logic, const IQuestCondition& condition)
{
    const RoomDisplayManager& room = *AppKernel::room();
    if (const auto* area = as<ExploreAreaCondition>(condition)) return showMe(logic, area->cellId());
    if (const auto* finish = as<FinishBuildingCondition>(condition))
        return room.getRoomObject(finish->buildingId()) ? showMe(logic, finish->buildingId()) : GoalAction();
    if (const auto* mine = as<MinePrivateRoomObjectCondition>(condition)) {
        const auto buildings = room.getObjectsByType(mine->objectType());
        return buildings.empty() ? GoalAction() : showMe(logic, buildings.front()->id());
    }
    if (const auto* object = as<BaseSpecificObjectCondition>(condition)) return showMe(logic, object->objectId());
    return {};
}

GoalAction showWorkshop(IQuestDetails& logic, const HarvestCraftingItemCondition& condition)
{
    for (const auto& object : AppKernel::room()->getObjectsByType(condition.objectType())) {
        const auto* building = dynamic_cast<const PrivateRoomObject*>(object.get());
        if (building && (building->currentIncome() == condition.requiredItemId() || building->isProgressState() ||
                         building->isBuildingIdle()))
            return showMe(logic, building->id());
    }
    return {};
}

GoalAction openStore(IQuestDetails& logic, const std::string& item)
{
    return {"goToStoreButton", [&logic, item] { logic.openStoreWindow(item); }, ""};
}

// A workshop that has the thing already, or is at it, is shown.
GoalAction craft(IQuestDetails& logic, const std::string& workshopType, const std::string& itemId)
{
    for (const auto& object : AppKernel::room()->getObjectsByType(workshopType)) {
        const auto workshop = std::dynamic_pointer_cast<PrivateRoomCrafting>(object);
        const auto product = workshop ? workshop->product() : std::nullopt;
        if (product && product->itemId() == itemId) return showMe(logic, workshop->id());
    }
    return craftingAction(logic, workshopType, itemId);
}

// What no workshop makes is for sale.
GoalAction obtain(IQuestDetails& logic, const IQuestGoal& goal, const std::string& itemId, bool isHome)
{
    const IItemsManager& items = *QWBackend::items();
    for (const ItemBuilding* workshop : items.getAvailableItemsByType<ItemBuilding>())
        if (workshop->getMiningById(itemId))
            return isHome ? craft(logic, workshop->itemId(), itemId) : goThere(logic, goal);
    const ItemData* item = items.getItemById(itemId);
    return item && item->isItemSellable() ? openStore(logic, itemId) : GoalAction();
}

// Needs the safehouse.
GoalAction atHome(IQuestDetails& logic, const IQuestGoal& goal, const IQuestCondition& condition, bool isHome)
{
    const auto* have = as<HavePrivateRoomItemCondition>(condition);
    const auto* buy = as<BuyPrivateRoomItemCondition>(condition);
    const auto* craft = as<StartCraftCondition>(condition);
    const auto* harvest = as<HarvestCraftingItemCondition>(condition);
    if (const auto* own = as<OwnItemsCondition>(condition)) return obtain(logic, goal, own->requiredItemId(), isHome);
    if (!have && !buy && !craft && !harvest) return {};
    if (!isHome) return goThere(logic, goal);
    if (craft) return craftingAction(logic, craft->objectType(), craft->craftingOptionId());
    if (harvest) return showWorkshop(logic, *harvest);
    return openStore(logic, have ? have->requiredItemId() : buy->requiredItemId());
}

} // namespace

GoalAction findGoalAction(IQuestDetails& logic, const IQuestGoal& goal)
{
    if (goal.isComplete()) return {};
    const auto& conditions = goal.getConditions();
    const auto open = std::ranges::find_if_not(conditions, &IQuestCondition::isComplete);
    if (open == conditions.end() || (*open)->hideObjectArrows()) return {};

    const RoomData* room = AppKernel::room()->currentRoomData();
    const std::string here = room ? room->roomName() : "";
    if (GoalAction action = anywhere(logic, **open); action.button) return action;
    if (GoalAction action = atHome(logic, goal, **open, here == RoomDisplayManager::PRIVATE_ROOM_ID); action.button)
        return action;
    return here == goal.roomName() ? inGoalsRoom(logic, **open) : GoalAction();
}

GoalAction craftingAction(IQuestDetails& logic, const std::string& workshopType, const std::string& recipe)
{
    const auto* item = dynamic_cast<const ItemBuilding*>(QWBackend::items()->getItemById(workshopType));
    const auto buildings = AppKernel::room()->getObjectsByType(workshopType);
    for (const auto& object : buildings) {
        const auto workshop = std::dynamic_pointer_cast<PrivateRoomCrafting>(object);
        if (!workshop || !workshop->isBuildingIdle()) continue;
        const CraftingWindowItemData target{workshop, item,
                                            [weak = std::weak_ptr(workshop)](const std::string& chosen) {
                                                if (const auto building = weak.lock())
                                                    building->onRequestStartCrafting(chosen);
                                            },
                                            recipe, workshopType};
        return {"startCraftingButton", [&logic, target] { logic.openCraftingWindow(target); }, ""};
    }
    const char* obstacle = buildings.empty() ? StringTable::QUEST_DETAILS_MISSING_CRAFTING_BUILDING_TT
                                             : StringTable::QUEST_DETAILS_CRAFTING_BUILDING_NOT_IDLE_TT;
    const std::string name = item ? item->displayName() : workshopType;
    return {"startCraftingButton", nullptr, StringsTranslator::getString(obstacle, {{"BUILDING", name}})};
}

} // namespace game
