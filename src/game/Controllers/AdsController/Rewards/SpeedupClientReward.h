#pragma once

#include "game/Controllers/AdsController/Rewards/ItemClientReward.h"

namespace game {

class SpeedUpEvent;

// Finishes what the building "objectId" makes, with a signed claim.
class SpeedupClientReward : public ItemClientReward {
public:
    using ItemClientReward::ItemClientReward;

protected:
    void claim(const std::string& signature) override;

private:
    void onSpeedUp(SpeedUpEvent& event);
};

} // namespace game
