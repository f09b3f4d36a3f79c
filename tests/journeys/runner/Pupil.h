#pragma once

#include "Hands.h"

namespace journey {

// A player who does what the tutorial's guide asks: taps his button, and what his arrows point at.
class Pupil {
public:
    explicit Pupil(Hands& hands) : mHands(hands) {}

    bool act(); // false while nothing is asked for

private:
    bool tap(const std::string& target);
    bool tapBelowArrow();
    bool tapThingWithArrow();

    Hands& mHands;
};

} // namespace journey
