#pragma once

#include "game/UIUtilities/ProgressBar.h"

namespace game {

// The bar of action points as the player sees it.
class ActionBalanceUI {
public:
    explicit ActionBalanceUI(const rt::MovieClip& symbol);
    void setValues(unsigned current, unsigned total);

private:
    ProgressBar mProgressBar;
    std::shared_ptr<rt::TextField> mValueText;
};

} // namespace game
