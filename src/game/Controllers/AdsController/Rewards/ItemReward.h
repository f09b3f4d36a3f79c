#pragma once

#include "game/Controllers/AdsController/Rewards/Reward.h"

namespace game {

class ItemQuantityChanged;

// "amount" of the item "itemId", which the network has the server grant: the game only looks
// whether it is there.
class ItemReward : public Reward {
public:
    using Reward::Reward;
    void reward(Answer onSuccess, Answer onFailed) override;

private:
    void onCount(ItemQuantityChanged& event);

    Answer mOnSuccess, mOnFailed;
    double mExpectedCount = 0;
};

} // namespace game
