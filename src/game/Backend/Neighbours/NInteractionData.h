/*
 * Wraps the JSON of one action and reads its fields at each call. The neighbour's id is kept
 * beside the JSON, because it is handed over separately.
 */
#pragma once

#include "game/utils/BaseJsonContainer.h"

namespace game {

// What a visiting neighbour does for one object of the player.
class NInteractionData : public BaseJsonContainer {
public:
    // Values for isOpen(), which compares them exactly, upper and lower case included.
    static constexpr const char* ACCELERATE = "accelerate";
    static constexpr const char* HARVEST = "harvest";
    static constexpr const char* INTERACT = "interact";

    NInteractionData(std::string neighborId, rt::Json data)
        : BaseJsonContainer(std::move(data)), mNeighborId(std::move(neighborId))
    {
    }
    const std::string& neighborId() const { return mNeighborId; }
    const std::string& actionId() const { return getDataString("actionId"); } // the server's
    const std::string& buildingId() const { return getDataString("buildingId"); }
    const std::string& actionType() const { return getDataString("actionType"); }
    bool complete() const { return getDataInt("complete") == 1; }
    bool rewardable() const { return getDataInt("rewardable") == 1; }
    // All three must hold: with rewardable 1, complete 0 and type "harvest" the action is open for
    // HARVEST but not for INTERACT.
    bool isOpen(const std::string& type) const { return rewardable() && !complete() && actionType() == type; }

private:
    std::string mNeighborId;
};

} // namespace game
