/*
 * Works out which button a goal's row offers and what a press on it does. The goal's first open
 * condition is tried against three groups of rules in turn: those for any room, those for the
 * safehouse and those for the goal's own room. The first answer with a button wins; an empty
 * GoalAction means "not mine" and passes the question on. The rules only look things up, and what
 * they find is done later, in the lambdas. These hold the logic, and in one case the goal, by
 * reference, so both must outlive the action.
 */
#include "game/Components/QuestDetailsComp/GoalAction.h"

#include "game/Application/AppKernel.h"
#include "game/Application/StringTable.h"
#include "game/Application/StringsTranslator.h"
#include "game/Backend/Items/Data/ItemBuilding.h"
#include "game/Backend/ItemsStorage/PrivateRoomItemsStorage.h"
#include "game/Backend/Quests/Data/Conditions/BuildingConditions.h"
#include "game/Backend/Quests/Data/Conditions/ExploreAreaCondition.h"
#include "game/Backend/Quests/Data/Conditions/ItemConditions.h"
#include "game/Backend/Quests/Data/Conditions/ObjectConditions.h"
#include "game/Backend/Quests/Data/Conditions/RivalConditions.h"
#include "game/Backend/Rooms/Data/RoomData.h"
#include "game/BackendInterfaces/IInventoryManager.h"
#include "game/BackendInterfaces/IItemsManager.h"
#include "game/BackendInterfaces/IItemsStorage.h"
#include "game/BackendInterfaces/IQuestGoal.h"
#include "game/Components/MiningWindowComp/CraftingWindowItemData.h"
#include "game/Components/QuestDetailsComp/IQuestDetails.h"
#include "game/Components/RoomManagementComp/Buildings/PrivateRoomCrafting.h"
#include "game/Components/RoomManagementComp/Fog/GloomManager.h"
#include "game/Components/RoomManagementComp/RoomDisplayManager.h"
#include "game/QWBackend.h"

#include <algorithm>
#include <optional>

namespace game {
namespace {

// Null when the condition is of another type, so a rule can test and bind in one step.
template <class Condition>
const Condition* as(const IQuestCondition& condition)
{
    return dynamic_cast<const Condition*>(&condition);
}

// What waits under the fog is found by the cell that hides it.
GoalAction showMe(IQuestDetails& logic, const std::string& id)
{
    // An id for which the room has no object, such as that of a gloom cell, passes through
    // unchanged.
    const RoomDisplayManager& room = *AppKernel::room();
    const auto object = room.getRoomObject(id);
    const bool isHidden = object && object->objectUnderGloom();
    const std::string target = isHidden ? room.gloom().cellAt(*object->tilePoint()) : id;
    return {"showMeButton", [&logic, target] { logic.showItemInRoom(target); }, "", target};
}

// The goal is held by reference, not copied. The target stays empty, as there is nothing to point
// at in this room.
GoalAction goThere(IQuestDetails& logic, const IQuestGoal& goal)
{
    return {"goThereButton", [&logic, &goal] { logic.navigateToRoom(goal.roomName(), goal); }, ""};
}

GoalAction openStore(IQuestDetails& logic, const std::string& item)
{
    return {"goToStoreButton", [&logic, item] { logic.openStoreWindow(item); }, ""};
}

GoalAction openBackpack(IQuestDetails& logic, const char* tab, const std::string& item)
{
    return {
        "goToInventoryButton",
        [&logic, target = rt::Json::object({{"cat", tab}, {"itemId", item}})] { logic.openInventoryWindow(target); },
        ""};
}

// Can be done in any room.
GoalAction anywhere(IQuestDetails& logic, const IQuestCondition& condition)
{
    if (as<HaveNeighboursCondition>(condition)) return {"inviteFriendsButton", [&logic] { logic.inviteFriends(); }, ""};
    if (const auto* wear = as<WearItemCondition>(condition))
        return {"goToStoreButton",
                [&logic, category = wear->requiredItemCategory()] { logic.openAvatarCouture(category); }, ""};
    // With none in the inventory the answer is empty, and findGoalAction goes on to the rules for
    // the safehouse.
    if (const auto* consumable = as<ConsumableCondition>(condition)) {
        const std::string item = consumable->requiredItemId();
        return QWBackend::inventory()->getItemCount(item) > 0 ? openBackpack(logic, "CONSUMABLES", item) : GoalAction();
    }
    return {};
}

// --- buildings of the safehouse

using Buildings = std::vector<std::shared_ptr<PrivateRoomObject>>;

// Those that the player can get at; or those that still wait under the fog.
Buildings buildingsOf(const std::string& type, bool isUnderGloom = false)
{
    // An object must match the flag exactly: by default the hidden ones are left out, and with
    // true the reachable ones are. Objects of the type that are no PrivateRoomObject are dropped.
    Buildings found;
    for (const auto& object : AppKernel::room()->getObjectsByType(type))
        if (const auto building = std::dynamic_pointer_cast<PrivateRoomObject>(object);
            building && object->objectUnderGloom() == isUnderGloom)
            found.push_back(building);
    return found;
}

bool isStored(const std::string& type)
{
    // One in either storage is enough: 0 + 1 counts as stored.
    return QWBackend::privateRoomItemsStorage()->getItemCount(type) + QWBackend::itemsStorage()->getItemCount(type) > 0;
}

// One more of them, out of the backpack or from the shop.
GoalAction fetchBuilding(IQuestDetails& logic, const std::string& type)
{
    // The backpack comes before the shop, so that nobody is sent to buy what he already owns. What
    // is neither stored nor for sale gives an empty action.
    if (isStored(type)) return openBackpack(logic, "STORAGE", type);
    const ItemData* item = QWBackend::items()->getItemById(type);
    return item && item->isItemSellable() ? openStore(logic, type) : GoalAction();
}

// To where it stands, or else to where there is one. What belongs to the house is found under the fog.
GoalAction showBuilding(IQuestDetails& logic, const std::string& type)
{
    if (const Buildings standing = buildingsOf(type); !standing.empty()) return showMe(logic, standing.front()->id());
    // A hidden building is shown only when its item is known, can't be returned and isn't stored.
    // If one of these fails, the player is sent for another one instead of to the fog.
    const ItemData* item = QWBackend::items()->getItemById(type);
    const Buildings hidden = buildingsOf(type, true);
    if (!hidden.empty() && item && !item->isItemReturnable() && !isStored(type))
        return showMe(logic, hidden.front()->id());
    return fetchBuilding(logic, type);
}

// The workshop that has the thing already, or is at it.
std::optional<GoalAction> showMaker(IQuestDetails& logic, const std::string& workshopType, const std::string& itemId)
{
    for (const auto& workshop : buildingsOf(workshopType))
        if (const auto product = workshop->product(); product && product->itemId() == itemId)
            return showMe(logic, workshop->id());
    // Empty rather than an action without a button, so that callers can name their fallback with
    // value_or.
    return {};
}

// What no workshop makes is for sale.
GoalAction obtain(IQuestDetails& logic, const IQuestGoal& goal, const std::string& itemId, bool isHome)
{
    // The first available workshop that knows the recipe decides. The shop is reached only when
    // none does, even if the thing is also sellable.
    const IItemsManager& items = *QWBackend::items();
    for (const ItemBuilding* workshop : items.getAvailableItemsByType<ItemBuilding>())
        if (workshop->getMiningById(itemId)) {
            const std::string& type = workshop->itemId();
            // The argument of value_or is evaluated even when a maker is found, so craftingAction
            // must go on having no effects until its lambda is called.
            return isHome ? showMaker(logic, type, itemId).value_or(craftingAction(logic, type, itemId))
                          : goThere(logic, goal);
        }
    const ItemData* item = items.getItemById(itemId);
    return item && item->isItemSellable() ? openStore(logic, itemId) : GoalAction();
}

// Needs the safehouse.
GoalAction atHome(IQuestDetails& logic, const IQuestGoal& goal, const IQuestCondition& condition, bool isHome)
{
    const auto* have = as<HavePrivateRoomItemCondition>(condition);
    const auto* buy = as<BuyPrivateRoomItemCondition>(condition);
    const auto* start = as<StartCraftCondition>(condition);
    const auto* harvest = as<HarvestCraftingItemCondition>(condition);
    // Comes before the test for the safehouse because obtain handles both cases itself: a thing
    // from the shop can be bought from any room, and only a workshop needs the journey.
    if (const auto* own = as<OwnItemsCondition>(condition)) return obtain(logic, goal, own->requiredItemId(), isHome);
    // Not a condition for the safehouse: the empty answer lets the goal's own room have its turn.
    if (!have && !buy && !start && !harvest) return {};
    if (!isHome) return goThere(logic, goal);
    if (start) return craftingAction(logic, start->objectType(), start->craftingOptionId());
    // A workshop with the product comes first, then any building of that type.
    if (harvest)
        return showMaker(logic, harvest->objectType(), harvest->requiredItemId())
            .value_or(showBuilding(logic, harvest->objectType()));
    // Only have and buy are left here, and at least one of them is set, so buy isn't null when
    // have is.
    return have ? fetchBuilding(logic, have->requiredItemId()) : openStore(logic, buy->requiredItemId());
}

// Something to look at in the goal's own room.
GoalAction inGoalsRoom(IQuestDetails& logic, const IQuestCondition& condition)
{
    // The caller has checked that the player is in the goal's room, so these ids are looked up in
    // the right one.
    if (const auto* area = as<ExploreAreaCondition>(condition)) return showMe(logic, area->cellId());
    if (const auto* finish = as<FinishBuildingCondition>(condition)) return showBuilding(logic, finish->buildingId());
    if (const auto* mine = as<MinePrivateRoomObjectCondition>(condition))
        return showBuilding(logic, mine->objectType());
    if (const auto* music = as<PlayMusicCondition>(condition)) return showBuilding(logic, music->objectId());
    if (const auto* object = as<BaseSpecificObjectCondition>(condition)) return showMe(logic, object->objectId());
    return {};
}

} // namespace

GoalAction findGoalAction(IQuestDetails& logic, const IQuestGoal& goal)
{
    // Nothing is offered for a finished goal, for one without an open condition, or where the
    // condition itself asks for no arrows.
    if (goal.isComplete()) return {};
    const auto& conditions = goal.getConditions();
    // Only the first open condition counts. With the first of three complete, the second decides,
    // and the third waits until that is done.
    const auto open = std::ranges::find_if_not(conditions, &IQuestCondition::isComplete);
    if (open == conditions.end() || (*open)->hideObjectArrows()) return {};

    const RoomData* room = AppKernel::room()->currentRoomData();
    const std::string here = room ? room->roomName() : "";
    if (GoalAction action = anywhere(logic, **open); action.button) return action;
    if (GoalAction action = atHome(logic, goal, **open, here == RoomDisplayManager::PRIVATE_ROOM_ID); action.button)
        return action;
    // Reached when neither group before had a button. In another room the row stays without one.
    return here == goal.roomName() ? inGoalsRoom(logic, **open) : GoalAction();
}

// Tries in this order: a needed building that lies in storage, an idle workshop, one that waits
// for the player, and a way to get one. If all fail, the button is still returned, but with an
// obstacle instead of something to perform.
GoalAction craftingAction(IQuestDetails& logic, const std::string& workshopType, const std::string& recipe)
{
    // Null when the type is unknown or is no ItemBuilding. Then the recipe's needs are skipped,
    // and the type itself stands in for the name below.
    const auto* item = dynamic_cast<const ItemBuilding*>(QWBackend::items()->getItemById(workshopType));
    // What the recipe needs beside the workshop may have been put away.
    if (const MiningOption* option = item ? item->getMiningById(recipe) : nullptr)
        for (const std::string& needed : option->buildings())
            if (buildingsOf(needed).empty() && isStored(needed)) return openBackpack(logic, "STORAGE", needed);
    const Buildings workshops = buildingsOf(workshopType);
    for (const auto& building : workshops) {
        const auto workshop = std::dynamic_pointer_cast<PrivateRoomCrafting>(building);
        // A building of the type that can't craft, or is busy, is passed over; the first idle one
        // is taken.
        if (!workshop || !workshop->isBuildingIdle()) continue;
        const CraftingWindowItemData target{workshop, item,
                                            [weak = std::weak_ptr(workshop)](const std::string& chosen) {
                                                // Held weakly: if the workshop is gone by the time a
                                                // recipe is chosen, nothing happens.
                                                if (const auto building = weak.lock())
                                                    building->onRequestStartCrafting(chosen);
                                            },
                                            recipe, workshopType};
        return {"startCraftingButton", [&logic, target] { logic.openCraftingWindow(target); }, ""};
    }
    // One that is unfinished, or waits to be emptied, is in the player's own hands.
    const auto waiting = std::ranges::find_if_not(workshops, &PrivateRoomObject::isProgressState);
    // From here on, any workshops that exist are all in progress.
    if (waiting != workshops.end()) return showMe(logic, (*waiting)->id());
    if (workshops.empty())
        if (GoalAction way = showBuilding(logic, workshopType); way.button) return way;
    // Two workshops that are both in progress give "not idle"; none at all, and no way to get one,
    // gives "missing".
    const char* obstacle = workshops.empty() ? StringTable::QUEST_DETAILS_MISSING_CRAFTING_BUILDING_TT
                                             : StringTable::QUEST_DETAILS_CRAFTING_BUILDING_NOT_IDLE_TT;
    const std::string name = item ? item->displayName() : workshopType;
    // The null perform marks the button as one that can't be used; the obstacle says why.
    return {"startCraftingButton", nullptr, StringsTranslator::getString(obstacle, {{"BUILDING", name}})};
}

} // namespace game
