#pragma once

#include "game/Controllers/AdsController/Rewards/Reward.h"

#include <string>

namespace game {

class ItemQuantityChanged;
class TimestampReceivedEvent;

// "amount" of the item "itemId". The claim is signed with the server's own time, which serves once.
class ItemClientReward : public Reward {
public:
    using Reward::Reward;
    void reward(Answer onSuccess, Answer onFailed) override;

protected:
    void onReceiveSignature(TimestampReceivedEvent& event);
    void requestReward(const std::string& signature); // waits for a room, where loot can drop
    virtual void claim(const std::string& signature);

    Answer mOnSuccess, mOnFailed;

private:
    void onCount(ItemQuantityChanged& event);

    std::string mSignature; // empty until the server has told its time
    double mExpectedCount = 0;
};

} // namespace game
