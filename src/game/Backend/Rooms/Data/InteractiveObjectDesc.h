#pragma once

#include "game/Backend/Items/Data/ItemCount.h"
#include "game/Backend/Rooms/Data/DepletablePointAndCreateType.h"
#include "game/Backend/Rooms/Data/DynamicPlacementObjectDesc.h"

#include <pugixml.hpp>

#include <limits>
#include <set>
#include <vector>

namespace game {

// What the player can do with an object of a room, step by step, and what that takes and
// gives. Quests lay their own version over it while they change the object.
class InteractiveObjectDesc : public DynamicPlacementObjectDesc {
public:
    // The element's document must outlive the description.
    InteractiveObjectDesc(std::string roomName_, pugi::xml_node element);

    static constexpr int SECONDS_PER_HOUR = 3600; // the world counts resets in hours
    // "mining": a building that waits under the gloom to be found.
    static constexpr const char* TYPE_MINING = "mining";
    // In the visual type: the object is a character.
    static constexpr const char* NPC_MARK = "@NPC@";

    bool isHiddenBuilding() const { return type == TYPE_MINING; }
    bool isCharacter() const { return visualType.find(NPC_MARK) != std::string::npos; }
    int respawnTimeInSeconds() const;
    pugi::xml_node defaultDataNode() const { return mDefaultDataNode; }

    // Lays a quest's version over the definition. What neither of them says stays as it was.
    void setContextualState(pugi::xml_node state);
    void resetToDefaultInteractionState();

    // False for what the player must own for the first step, but keeps.
    bool needToRemovePreConditionItem(const std::string& itemId) const { return !mKeptConditions.contains(itemId); }

    void terminate() override;

    int money = 0;
    std::string type; // of a depletable: the key under which its room keeps it
    int steps = 0;    // 0: nothing to do here
    int xp = 0;       // for each step
    std::string depletable_cat;
    int time = 0; // of a step, in seconds
    std::string activity;
    std::string activityDisplay; // shown while a step runs
    std::string displayName;
    int resetTime = 0; // seconds until the steps can be done again
    double health = 0;
    double damagePerHit = 0;
    std::string memberRole;
    std::string teamLeaderRole;
    double respawnTimeInHours = std::numeric_limits<double>::quiet_NaN();
    std::string ioAnimationGroup;
    std::string playerAnimationGroup;
    std::string playerAnimationSound; // "NONE" or empty: none
    std::string moveStyle = "WALK";
    double scale = 0.75;
    int depletable = 0; // not 0: made at run time, gone after its last step
    double visualStatePercentage = 0;
    int maxObjects = 0;
    std::string interactiveObjectSubType;
    std::string ioBaseIdleAnim = IDLE;
    int playerDistanceIO = 0; // in tiles; 0: the usual place

    bool alwaysVisible = true;
    bool shouldNPCMove = true;
    double pixelHeight = 0;
    std::vector<ItemCount> activityConditions; // to own before the first step
    std::vector<ItemCount> costs;              // of each step
    std::vector<DepletablePointAndCreateType> depletableLocations;
    std::vector<std::string> depends;
    bool requiredForRoom = false; // the room isn't shown without it

private:
    static constexpr const char* IDLE = "IDLE_LEFT_DOWN";

    struct Field;
    static const std::vector<Field>& FIELDS_TO_READ();

    void readDefaults();
    void read(pugi::xml_node element);
    void readConditions(pugi::xml_node conditions);

    pugi::xml_node mDefaultDataNode;
    std::set<std::string> mKeptConditions;
};

} // namespace game
