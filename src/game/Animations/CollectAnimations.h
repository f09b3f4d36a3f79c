#pragma once

#include "game/Animations/FlightAnimation.h"

#include <string>
#include <vector>

namespace rt {
class DisplayObject;
}

namespace game {

// A piece that was picked up flies to the balance of its kind.
class RewardCollectAnimation : public FlightAnimation {
public:
    RewardCollectAnimation(Clip clip, Layer layer, const std::string& itemId);
};

// Any other piece flies into the bag.
class InventoryItemAnimation : public FlightAnimation {
public:
    InventoryItemAnimation(Clip clip, Layer layer, const rt::DisplayObject& inventoryBag);
};

class CollectionItemAnimation : public FlightAnimation {
public:
    CollectionItemAnimation(Clip clip, Layer layer, rt::Point endPoint); // on the stage
};

// A building's income: icons fly to their balance, one after the other.
class CollectMiningAnimation : public IAnimation {
public:
    CollectMiningAnimation(const rt::DisplayObject& source, const FlightAnimation::Layer& layer,
                           const std::string& itemId);
    bool completed() const override;

private:
    void onLastArrival();

    std::vector<std::unique_ptr<FlightAnimation>> mIcons;
};

} // namespace game
