#pragma once

#include "game/utils/BaseJsonContainer.h"

#include <memory>

namespace game {

// What a visiting neighbour does for one object of the player. Copies are the same action: what one
// of them is told, all know.
class NInteractionData {
public:
    NInteractionData(std::string neighborId, rt::Json data)
        : mNeighborId(std::move(neighborId)), mData(std::make_shared<BaseJsonContainer>(std::move(data)))
    {
    }
    NInteractionData clone() const { return *this; }

    const std::string& neighborId() const { return mNeighborId; }
    const std::string& actionId() const { return mData->getDataString("actionId"); } // the server's
    const std::string& buildingId() const { return mData->getDataString("buildingId"); }
    const std::string& actionType() const { return mData->getDataString("actionType"); }
    bool complete() const { return mData->getDataInt("complete") == 1; }
    void setComplete(bool value) { mData->setDataValue("complete", value ? 1 : 0); }
    bool rewardable() const { return mData->getDataInt("rewardable") == 1; }
    void setRewardable(bool value) { mData->setDataValue("rewardable", value ? 1 : 0); }
    bool isOpen(const std::string& type) const { return rewardable() && !complete() && actionType() == type; }

private:
    std::string mNeighborId;
    std::shared_ptr<BaseJsonContainer> mData;
};

} // namespace game
