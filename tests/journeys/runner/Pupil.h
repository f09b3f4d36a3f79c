#pragma once

#include "Hands.h"

namespace journey {

// A player who does what the tutorial's guide asks: taps the button of his page, what his arrows point at, and
// what he only speaks of.
class Pupil {
public:
    explicit Pupil(Hands& hands) : mHands(hands) {}

    bool act(); // false while nothing is asked for
    void forgetDeeds() { mLastDeed.clear(), mLastDeeds = "finds nothing to do"; }
    const std::string& lastDeeds() const { return mLastDeeds; } // two: often a tap, and the window that it opened

private:
    bool does(const std::string& deed, rt::Point place); // always true
    bool tap(const std::string& target);
    bool tapPageButton();
    bool setDown();
    bool tapBelowArrow();
    bool tapThingWithArrow();
    bool tapWhatIsMeant();
    bool closeWindow();

    Hands& mHands;
    std::string mLastDeed, mLastDeeds;
};

} // namespace journey
