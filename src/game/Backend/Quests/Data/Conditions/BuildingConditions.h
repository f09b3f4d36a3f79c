// Conditions about the buildings of the player's safehouse.
#pragma once

#include "game/Backend/Quests/Data/Conditions/BaseCondition.h"

namespace game {

class PickMineRewardPrivateRoomObjectEvent;

class BuyPrivateRoomItemCondition : public BaseCondition {
public:
    explicit BuyPrivateRoomItemCondition(const ConditionSource& source)
        : BaseCondition(source, source.count("count"), "totalBuilt")
    {
    }
    std::string requiredItemId() const { return attribute("buildingItemId"); } // empty: any building

protected:
    void listen() override;
};

// So many buildings of a kind stand there, finished or not.
class HavePrivateRoomItemCondition : public BaseCondition {
public:
    explicit HavePrivateRoomItemCondition(const ConditionSource& source)
        : BaseCondition(source, source.count("count", 1))
    {
    }
    std::string requiredItemId() const { return attribute("buildingItemId"); }

protected:
    void measure() override;
    void listen() override;
};

class HavePrivateRoomItemFromStorageCondition : public HavePrivateRoomItemCondition {
public:
    using HavePrivateRoomItemCondition::HavePrivateRoomItemCondition;
};

class FinishBuildingCondition : public BaseCondition {
public:
    explicit FinishBuildingCondition(const ConditionSource& source) : BaseCondition(source) {}
    std::string buildingId() const { return attribute("itemId"); }

protected:
    void measure() override;
    void listen() override;
};

// What a building has made was collected.
class MinePrivateRoomObjectCondition : public BaseCondition {
public:
    explicit MinePrivateRoomObjectCondition(const ConditionSource& source)
        : BaseCondition(source, source.count("count", 1), "mineCount")
    {
    }
    std::string objectType() const { return attribute("objectType"); }

protected:
    void listen() override;
};

class StartMiningPrivateRoomObjectCondition : public BaseCondition {
public:
    explicit StartMiningPrivateRoomObjectCondition(const ConditionSource& source) : BaseCondition(source) {}
    std::string objectType() const { return attribute("objectType"); }

protected:
    void listen() override;
};

// The base of the two about workshops.
class CraftCondition : public BaseCondition {
public:
    CraftCondition(const ConditionSource& source, const char* counterKey)
        : BaseCondition(source, source.count("count", 1), counterKey)
    {
    }
    std::string objectType() const { return attribute("objectType"); }
    const std::string& roomName() const;
};

class StartCraftCondition : public CraftCondition {
public:
    explicit StartCraftCondition(const ConditionSource& source) : CraftCondition(source, "startedCrafts") {}
    std::string craftingOptionId() const { return attribute("craftingOptionId"); }

protected:
    void listen() override;
};

// The item was made in any workshop, and collected.
class HarvestCraftingItemCondition : public CraftCondition {
public:
    explicit HarvestCraftingItemCondition(const ConditionSource& source) : CraftCondition(source, "craftedItems") {}
    std::string requiredItemId() const { return attribute("itemId"); }

protected:
    void listen() override;
};

} // namespace game
