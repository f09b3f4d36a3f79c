#pragma once

#include "game/Components/ItemBalanceComp/BalanceTooltip.h"
#include "game/Components/RenewableItemBalanceComp/IRenewableItemBalance.h"
#include "game/Components/RenewableItemBalanceComp/RenewableItemBalanceUI.h"

namespace game {

class BalanceItemStateChangeEvent;
class RenewableItemUpdate;

// The energy bar: how much there is, and when more comes.
class RenewableItemBalance : public rt::Owner, public IRenewableItemBalance {
public:
    RenewableItemBalance(std::shared_ptr<rt::MovieClip> symbol, std::string itemType);
    void buyRequest() override;
    bool isEnough() const { return mIsEnough; } // for all that waits in the queue

private:
    void onRenewableItemUpdate(RenewableItemUpdate& event);
    void onStateChange(BalanceItemStateChangeEvent& event);
    std::string tooltipText() const;

    std::string mItemType; // an item id
    RenewableItemBalanceUI mView;
    BalanceTooltip mTooltip;
    unsigned mTimeForRenwal = 0; // seconds
    bool mIsEnough = true;
};

} // namespace game
