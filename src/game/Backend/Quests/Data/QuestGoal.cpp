/*
 * Turns a goal's XML into conditions and counts their steps as one total. The constructor makes
 * the conditions, groups them into requirements and sums the total once; completedSteps walks the
 * same groups later with the current steps. Both sums must use the same grouping, or isComplete
 * would compare unlike numbers.
 */
#include "game/Backend/Quests/Data/QuestGoal.h"

#include "game/Backend/Quests/Data/Conditions/ConditionTable.h"
#include "game/Backend/Quests/Data/Conditions/ItemConditions.h"

#include <algorithm>
#include <map>
#include <numeric>

namespace game {
namespace {

using Steps = unsigned (BaseCondition::*)() const;

// The highest of each requirement, summed.
unsigned sum(const std::vector<std::vector<const BaseCondition*>>& requirements, Steps steps)
{
    unsigned total = 0;
    for (const auto& conditions : requirements) {
        unsigned highest = 0;
        for (const BaseCondition* condition : conditions) highest = std::max(highest, (condition->*steps)());
        total += highest;
    }
    return total;
}

bool isLoot(const std::unique_ptr<BaseCondition>& condition)
{
    return dynamic_cast<const InteractObjectForLootCondition*>(condition.get()) != nullptr;
}

} // namespace

QuestGoal::QuestGoal(IQuest& quest, unsigned goalId, pugi::xml_node element)
    : mQuest(quest),
      mGoalId(goalId),
      mRoomName(element.attribute("roomName").value()),
      mGoalIcon(element.attribute("goalIcon").value()),
      mDescription(element.child("Description").text().get()),
      mHideGoThere(element.attribute("hideGoThere").value() == std::string_view("true"))
{
    for (const pugi::xml_node condition : element.children("Condition")) {
        // The size before the push is the condition's place in the goal, the number that saved
        // progress and server commands name it by.
        mConditions.push_back(makeCondition({*this, static_cast<unsigned>(mConditions.size()), condition}));
        mConditionList.push_back(mConditions.back().get());
    }
    groupConditions();
    mTotalSteps = sum(mRequirements, &BaseCondition::totalSteps);
}

QuestGoal::~QuestGoal() = default;

void QuestGoal::groupConditions()
{
    // In a goal of loot conditions alone, those for the same item share a group. Wanting 5 wood, 8
    // wood and 2 stone makes 8 + 2 = 10 steps; with a condition of another kind among them nothing
    // is shared, and the three count 15.
    const bool isOnlyLoot = std::ranges::all_of(mConditions, isLoot);
    std::map<std::string, std::size_t> placeOfItem;
    for (const auto& condition : mConditions) {
        const auto [place, isNew] = placeOfItem.emplace(condition->countedItemId(), mRequirements.size());
        if (isNew || !isOnlyLoot)
            mRequirements.push_back({condition.get()});
        else
            mRequirements[place->second].push_back(condition.get());
    }
}

unsigned QuestGoal::completedSteps() const { return sum(mRequirements, &BaseCondition::currentStep); }

} // namespace game
