#pragma once

#include "runtime/loop/Loop.h"

#include <functional>
#include <memory>
#include <string>

namespace rt {
class MovieClip;
class TextField;
} // namespace rt

namespace game {

// The hint beneath a balance: a tap on the balance brings it up, and a second one, or some
// time, takes it away.
class BalanceTooltip : public rt::Owner {
public:
    static constexpr double TOOLTIP_DISPLAY_DURATION = 3000; // milliseconds

    // `text` is asked each time that the hint comes up.
    BalanceTooltip(rt::MovieClip& balance, std::function<std::string()> text);

private:
    void toggle();

    std::shared_ptr<rt::MovieClip> mClip;
    std::shared_ptr<rt::TextField> mTextField;
    double mTextTop; // of the room for the text, which stands in its middle
    std::function<std::string()> mText;
    rt::Timer mTimer;
    bool mIsUp = false;
};

} // namespace game
