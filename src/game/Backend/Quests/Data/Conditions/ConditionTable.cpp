/*
 * Turns the "type" of a quest's condition element into an object of the matching class. A constant
 * table pairs each name with a function that constructs one class, and makeCondition() searches it
 * and calls the function it finds. A check at compile time keeps the table in step with the kinds
 * that the content lists. To add a condition, write a class that can be constructed from a
 * ConditionSource and give it a row.
 */
#include "game/Backend/Quests/Data/Conditions/ConditionTable.h"

#include "content/QuestConditions.h"
#include "game/Backend/Quests/Data/Conditions/BuildingConditions.h"
#include "game/Backend/Quests/Data/Conditions/ExploreAreaCondition.h"
#include "game/Backend/Quests/Data/Conditions/ItemConditions.h"
#include "game/Backend/Quests/Data/Conditions/ObjectConditions.h"
#include "game/Backend/Quests/Data/Conditions/RivalConditions.h"
#include "game/BackendInterfaces/IQuest.h"
#include "game/BackendInterfaces/IQuestGoal.h"

#include <algorithm>
#include <stdexcept>

namespace game {
namespace {

// Gives the constructors one common signature, since the address of a constructor can't be taken.
// That lets the table hold plain function pointers.
template <class T>
std::unique_ptr<BaseCondition> make(const ConditionSource& source)
{
    return std::make_unique<T>(source);
}

struct Entry {
    std::string_view type;
    std::unique_ptr<BaseCondition> (*make)(const ConditionSource&);
};

// The names have to match the data letter for letter. The search takes the first match, so a
// second row with the same name would have no effect. The table is constexpr because the
// static_assert below reads it.
constexpr Entry ENTRIES[] = {
    {"InteractiveObject", make<InteractiveObjectCondition>},
    {"InteractObjectForLoot", make<InteractObjectForLootCondition>},
    {"PlayMusic", make<PlayMusicCondition>},
    {"WearItem", make<WearItemCondition>},
    {"OwnItems", make<OwnItemsCondition>},
    {"Consumable", make<ConsumableCondition>},
    {"ExploreArea", make<ExploreAreaCondition>},
    {"BuyPrivateRoomItem", make<BuyPrivateRoomItemCondition>},
    {"HavePrivateRoomItem", make<HavePrivateRoomItemCondition>},
    {"HavePrivateRoomItemFromStorage", make<HavePrivateRoomItemFromStorageCondition>},
    {"FinishBuilding", make<FinishBuildingCondition>},
    {"MinePrivateRoomObject", make<MinePrivateRoomObjectCondition>},
    {"StartMiningPrivateRoomObject", make<StartMiningPrivateRoomObjectCondition>},
    {"StartCraft", make<StartCraftCondition>},
    {"HarvestCraftingItem", make<HarvestCraftingItemCondition>},
    {"KillBoss", make<KillBossCondition>},
    {"DefeatOpponents", make<DefeatOpponentsCondition>},
    {"WinFightWithNeighbours", make<WinFightWithNeighboursCondition>},
    {"FightWithNeighbours", make<FightWithNeighboursCondition>},
    {"WinConsecutiveFights", make<WinConsecutiveFightsCondition>},
    {"ProtectBuildings", make<ProtectBuildingsCondition>},
    {"VisitUniqNeighbours", make<VisitUniqNeighboursCondition>},
    {"HaveNeighbours", make<HaveNeighboursCondition>},
};
// A kind that the content uses but the table lacks stops the build instead of throwing at run
// time. The reverse isn't checked: a row may have a name that the content doesn't list.
static_assert(std::ranges::all_of(content::CONDITION_KINDS, [](const content::ConditionKind& kind) {
    return std::ranges::find(ENTRIES, kind.type, &Entry::type) != std::end(ENTRIES);
}));

} // namespace

std::unique_ptr<BaseCondition> makeCondition(const ConditionSource& source)
{
    const std::string type = source.element.attribute("type").value();
    const auto* found = std::ranges::find(ENTRIES, type, &Entry::type);
    // The search returns the end of the table, not null, for an unknown name, and that must not be
    // dereferenced. "PlayMusic", for example, is found in the third row and makes a
    // PlayMusicCondition.
    if (found == std::end(ENTRIES))
        throw std::runtime_error("quest " + source.goal.quest()->questId() + ": there is no condition \"" + type +
                                 "\"");
    return found->make(source);
}

} // namespace game
