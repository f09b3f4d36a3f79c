#pragma once

#include "game/UIUtilities/ProgressBar.h"

namespace game {

class IRenewableItemBalance;
class KVNButton;

// An energy bar as the player sees it: fill, number, time to the next point, buy button.
class RenewableItemBalanceUI {
public:
    RenewableItemBalanceUI(IRenewableItemBalance& logic, const std::shared_ptr<rt::MovieClip>& symbol, unsigned value);
    ~RenewableItemBalanceUI();

    void setBuyButtonState(bool visible);
    void setValues(unsigned current, unsigned total);
    void setTimeLeftForRenewal(unsigned seconds);

private:
    ProgressBar mProgressBar;
    std::unique_ptr<KVNButton> mBuyButton;
    std::shared_ptr<rt::MovieClip> mRespawnSymbol; // null where there is no room for the time
    std::shared_ptr<rt::TextField> mRespawnTime;
};

} // namespace game
