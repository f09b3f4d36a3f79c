#pragma once

#include "game/Components/ItemBalanceComp/BalanceTooltip.h"
#include "game/Components/XPBalanceComp/XPBalanceUI.h"

namespace game {

class ItemQuantityChanged;
class UserLevelUpEvent;

// The player's level, and how far it is to the next one.
class XPBalance : public rt::Owner {
public:
    explicit XPBalance(std::shared_ptr<rt::MovieClip> symbol);

private:
    void onItemQuantityChanged(ItemQuantityChanged& event);
    void onLevelUp(UserLevelUpEvent& event);
    void showXP(unsigned count);
    static std::string tooltipText();

    XPBalanceUI mView;
    BalanceTooltip mTooltip;
};

} // namespace game
