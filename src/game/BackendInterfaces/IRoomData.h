#pragma once

#include "runtime/display/Geometry.h"

#include <map>
#include <string>
#include <vector>

namespace game {

class DynamicPlacementObjectDesc;
class ExpansionCost;

// A room definition. Sizes count tiles.
class IRoomData {
public:
    virtual ~IRoomData() = default;
    virtual bool bossRoom() const = 0;
    virtual bool available() const = 0;
    virtual const std::map<std::string, DynamicPlacementObjectDesc*>& objects() const = 0;
    virtual DynamicPlacementObjectDesc* getObjectById(const std::string& id) const = 0;
    virtual void setObjectById(const std::string& id, DynamicPlacementObjectDesc* description) = 0;
    virtual const std::vector<std::string>& objectsThatMustBeLoadedPriorToJoin() const = 0;
    virtual const std::string& roomType() const = 0;
    virtual unsigned minLevel() const = 0;
    virtual const std::string& description() const = 0;
    virtual const std::string& displayName() const = 0;
    virtual const std::string& displayLocation() const = 0;
    virtual const std::string& roomName() const = 0;
    virtual const std::string& dependsQuest() const = 0;
    virtual rt::Point avatarStartPosTile() const = 0;
    virtual unsigned roomWidth() const = 0;
    virtual unsigned roomLength() const = 0;
    virtual const std::map<std::string, DynamicPlacementObjectDesc*>& depletables() const = 0;
    virtual std::vector<ExpansionCost*> getExpansionCostsForCell(const std::string& cellId) const = 0;
};

} // namespace game
