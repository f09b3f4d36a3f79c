#pragma once

#include "game/Controllers/AdsController/Rewards/Reward.h"

namespace game {

class SpeedUpEvent;

// Finishes what the building "objectId" makes. The network tells the server that it is free.
class SpeedupReward : public Reward {
public:
    using Reward::Reward;
    void reward(Answer onSuccess, Answer onFailed) override;

private:
    void onSpeedUp(SpeedUpEvent& event);

    Answer mOnSuccess, mOnFailed;
};

} // namespace game
