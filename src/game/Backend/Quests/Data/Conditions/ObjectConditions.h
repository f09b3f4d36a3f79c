// Conditions about an object of a room.
#pragma once

#include "game/Backend/Quests/Data/Conditions/BaseSpecificObjectCondition.h"

namespace game {

class InteractionEventCompleteInternal;

// All steps of the object are done.
class InteractiveObjectCondition : public BaseSpecificObjectCondition {
public:
    using BaseSpecificObjectCondition::BaseSpecificObjectCondition;

protected:
    void listen() override;

private:
    void onLastStep(const InteractionEventCompleteInternal& event);
    bool isAbout(const std::string& room, const std::string& object) const
    {
        return room == roomName() && object == objectId();
    }
};

// Music with this in its address has been played.
class PlayMusicCondition : public BaseSpecificObjectCondition {
public:
    explicit PlayMusicCondition(const ConditionSource& source) : BaseSpecificObjectCondition(source) {}

protected:
    void listen() override;
};

// The player wears couture of this category.
class WearItemCondition : public BaseSpecificObjectCondition {
public:
    explicit WearItemCondition(const ConditionSource& source) : BaseSpecificObjectCondition(source) {}
    std::string requiredItemCategory() const { return attribute("itemCategory"); }

protected:
    void measure() override;
    void listen() override;
};

} // namespace game
