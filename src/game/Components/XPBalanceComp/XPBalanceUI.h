#pragma once

#include "game/UIUtilities/ProgressBar.h"

namespace game {

// The bar of experience as the player sees it.
class XPBalanceUI {
public:
    explicit XPBalanceUI(const rt::MovieClip& symbol);

    void setXPValues(unsigned current, unsigned total) { mProgressBar.setValues(current, total); }
    void setLevel(unsigned level);
    void setXP(unsigned count);

private:
    ProgressBar mProgressBar;
    std::shared_ptr<rt::TextField> mLevelText;
    std::shared_ptr<rt::TextField> mValueText;
};

} // namespace game
