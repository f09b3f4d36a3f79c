/*
 * An abstract view of a room definition: its object descriptions, its conditions for entry, its
 * texts, its size and the prices of its cells. Descriptions are held by shared_ptr, so a reader
 * can keep one even after it has been replaced in the table. Apart from setObjectById, the calls
 * are const.
 */
#pragma once

#include "runtime/display/Geometry.h"

#include <map>
#include <memory>
#include <string>
#include <vector>

namespace game {

class DynamicPlacementObjectDesc;
class InteractiveObjectDesc;
struct ExpansionCost;

// A room definition. Sizes count tiles.
class IRoomData {
public:
    // A std::map, so walking a table goes in the order of its string keys, not in that of
    // insertion.
    template <class Desc>
    using Table = std::map<std::string, std::shared_ptr<Desc>>;

    virtual ~IRoomData() = default;
    virtual bool bossRoom() const = 0;
    virtual bool available() const = 0;
    // A reference and not a copy, so don't call setObjectById while walking it.
    virtual const Table<DynamicPlacementObjectDesc>& objects() const = 0; // by id
    // Null when there is none.
    virtual std::shared_ptr<DynamicPlacementObjectDesc> getObjectById(const std::string& id) const = 0;
    // Adds or replaces.
    virtual void setObjectById(const std::string& id, std::shared_ptr<DynamicPlacementObjectDesc> description) = 0;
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
    virtual const Table<InteractiveObjectDesc>& depletables() const = 0; // by their type
    // Empty for a cell without a price.
    virtual const std::vector<ExpansionCost>& getExpansionCostsForCell(const std::string& cellId) const = 0;
};

} // namespace game
