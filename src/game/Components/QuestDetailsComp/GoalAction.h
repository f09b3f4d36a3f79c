#pragma once

#include <functional>
#include <string>

namespace game {

class IQuestDetails;
class IQuestGoal;

// The way from a goal's row to where the player can do it.
struct GoalAction {
    const char* button = nullptr;  // the child that offers it; null: there is none
    std::function<void()> perform; // empty while it can't be done
    std::string obstacle{};        // why not
    std::string target{};          // what it shows in the room
};

// What the goal's first open condition asks for, seen from the room that the player is in.
GoalAction findGoalAction(IQuestDetails& logic, const IQuestGoal& goal);
// For a workshop of the safehouse; the player must be there.
GoalAction craftingAction(IQuestDetails& logic, const std::string& workshopType, const std::string& recipe);

} // namespace game
