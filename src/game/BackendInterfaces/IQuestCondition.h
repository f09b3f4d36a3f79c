/*
 * An abstract condition that can be activated and leads back to its goal.
 */
#pragma once

namespace rt {
class Json;
}

namespace game {

class IQuestGoal;

// What a goal asks for.
class IQuestCondition {
public:
    virtual ~IQuestCondition() = default;
    // extraData is null by default, so implementations must cope without it.
    virtual void activate(bool complete, const rt::Json* extraData = nullptr) = 0;
    virtual bool isComplete() const = 0;
    virtual IQuestGoal* goal() const = 0;
    virtual bool hideObjectArrows() const = 0;
};

} // namespace game
