/*
 * An abstract view of one goal, the middle link between a quest and its conditions:
 * getConditions() leads down, quest() leads back up.
 */
#pragma once

#include <string>
#include <vector>

namespace game {

class IQuest;
class IQuestCondition;

// One goal of a quest.
class IQuestGoal {
public:
    virtual ~IQuestGoal() = default;
    virtual unsigned goalId() const = 0;
    virtual bool isComplete() const = 0;
    // Only the list is const: activate() can be called on the conditions in it.
    virtual const std::vector<IQuestCondition*>& getConditions() const = 0;
    virtual unsigned totalSteps() const = 0;
    virtual unsigned completedSteps() const = 0;
    virtual const std::string& goalIcon() const = 0;
    virtual IQuest* quest() const = 0;
    virtual const std::string& description() const = 0;
    virtual const std::string& roomName() const = 0;
    virtual bool hideGoThere() const = 0;
};

} // namespace game
