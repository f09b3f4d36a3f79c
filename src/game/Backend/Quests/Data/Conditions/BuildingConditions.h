// Conditions about the buildings of the player's safehouse.
#pragma once

#include "game/Backend/Quests/Data/Conditions/BaseCondition.h"

namespace game {

class PickMineRewardPrivateRoomObjectEvent;

// The steps come from "count", and "totalBuilt" is passed on as the counter key. Unlike
// HavePrivateRoomItemCondition, no fallback of 1 is given for an element without "count".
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

// So many buildings of a type stand there now.
class OwnBuildingsCondition : public BaseCondition {
protected:
    // `typeAttribute` is the name of an attribute, not its value, because subclasses find the
    // building type under "buildingItemId" or "itemId". The base is built first, so attribute()
    // can already be called in this initializer list.
    OwnBuildingsCondition(const ConditionSource& source, const char* typeAttribute, int minLevel, unsigned count)
        : BaseCondition(source, count), mType(attribute(typeAttribute)), mMinLevel(minLevel)
    {
    }
    const std::string& type() const { return mType; }
    void measure() override;
    void listen() override;

private:
    // Read once and kept, so that type() and the getters built on it can return a reference.
    // Getters that call attribute() each time, such as objectType(), return a string by value.
    const std::string mType;
    // Subclasses pass 0 where a building counts finished or not, and 1 where it has to be
    // finished.
    const int mMinLevel;
};

// Finished or not.
class HavePrivateRoomItemCondition : public OwnBuildingsCondition {
public:
    explicit HavePrivateRoomItemCondition(const ConditionSource& source)
        : OwnBuildingsCondition(source, "buildingItemId", 0, source.count("count", 1))
    {
    }
    const std::string& requiredItemId() const { return type(); }
};

// Reads the same attributes and follows the same rules as its base. It exists as a type of its own
// so that the condition table can make it for a separate name; a dynamic_cast to the base matches
// it too.
class HavePrivateRoomItemFromStorageCondition : public HavePrivateRoomItemCondition {
public:
    using HavePrivateRoomItemCondition::HavePrivateRoomItemCondition;
};

class FinishBuildingCondition : public OwnBuildingsCondition {
public:
    // The type is in "itemId" here, not in "buildingItemId". The last two arguments are the
    // minimum level and the number of buildings, so one building of level 1 is enough and no
    // "count" is read.
    explicit FinishBuildingCondition(const ConditionSource& source) : OwnBuildingsCondition(source, "itemId", 1, 1) {}
    const std::string& buildingId() const { return type(); }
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

// Passes neither a step count nor a counter key, so a "count" in the element isn't read here,
// unlike in MinePrivateRoomObjectCondition.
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
    // Each subclass hands in its own `counterKey`, "startedCrafts" or "craftedItems", which keeps
    // starting a craft and collecting its result apart. Both need one step if "count" is missing.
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
