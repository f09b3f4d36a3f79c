// Conditions about bosses and other players. Neither can be met yet: nobody raises their events, so
// these advance only by what the server has saved.
#pragma once

#include "game/Backend/Neighbours/Events/NeighboursEvents.h"
#include "game/Backend/Quests/Data/Conditions/BaseCondition.h"

namespace game {

// Overrides neither measure() nor listen(), so this class adds no way of its own to advance.
class KillBossCondition : public BaseCondition {
public:
    explicit KillBossCondition(const ConditionSource& source) : BaseCondition(source) {}
};

// Only sets up the steps from "count" and the counter key "rivalsAttacked"; it listens to nothing
// itself.
class DefeatOpponentsCondition : public BaseCondition {
public:
    explicit DefeatOpponentsCondition(const ConditionSource& source)
        : BaseCondition(source, source.count("count"), "rivalsAttacked")
    {
    }
};

class WinFightWithNeighboursCondition : public BaseCondition {
public:
    explicit WinFightWithNeighboursCondition(const ConditionSource& source) : BaseCondition(source) {}
};

// Derives from the condition about winning only to share its constructor. A dynamic_cast to
// WinFightWithNeighboursCondition therefore matches this one too, so test for this type first
// where the two must differ.
class FightWithNeighboursCondition : public WinFightWithNeighboursCondition {
public:
    using WinFightWithNeighboursCondition::WinFightWithNeighboursCondition;
};

// The number of steps is in "fightsCount" here, not in "count" as in its neighbours.
class WinConsecutiveFightsCondition : public BaseCondition {
public:
    explicit WinConsecutiveFightsCondition(const ConditionSource& source)
        : BaseCondition(source, source.count("fightsCount"), "consecutiveWins")
    {
    }
};

class ProtectBuildingsCondition : public BaseCondition {
public:
    explicit ProtectBuildingsCondition(const ConditionSource& source)
        : BaseCondition(source, source.count("count"), "protectedBuildings")
    {
    }

protected:
    void listen() override
    {
        // The event's content is ignored: each one counts as one step, whichever building or
        // neighbour it is about.
        hear<NeighbourBuildingProtectedEvent>(NeighboursEvents::NEIGHBOUR_BUILDING_PROTECTED,
                                              [this](const auto&) { countOne(); });
    }
};

class VisitUniqNeighboursCondition : public BaseCondition {
public:
    // The 1 is fixed, so a "count" in the element isn't read.
    explicit VisitUniqNeighboursCondition(const ConditionSource& source) : BaseCondition(source, 1, "visitedNeighbours")
    {
    }

protected:
    void listen() override
    {
        hear<NeighbourVisitedEvent>(NeighboursEvents::NEIGHBOUR_VISIT, [this](const NeighbourVisitedEvent& event) {
            // Passes the neighbour's name, where countOne() takes nothing, because a visit counts
            // by whom it was paid to.
            countNew(event.neighbour().neighbourName());
        });
    }
};

// Met only together with its whole quest.
class HaveNeighboursCondition : public BaseCondition {
public:
    explicit HaveNeighboursCondition(const ConditionSource& source) : BaseCondition(source, source.count("count")) {}
    // Left empty on purpose, so that none of the base's activation runs. Quest::markAsComplete()
    // still reaches this condition, as it goes through all conditions of the quest.
    void activate(bool complete, const rt::Json* extraData = nullptr) override {}
};

} // namespace game
