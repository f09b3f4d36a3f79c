#pragma once

#include "Hands.h"

#include <random>

namespace journey {

// A player who tries things out: taps, drags and keys at random, where players are likely to.
class Wanderer {
public:
    Wanderer(Hands& hands, rt::Stage& stage, std::seed_seq& seed);

    void act();
    double pauseMs(); // until the next deed

private:
    int upTo(int limit) { return std::uniform_int_distribution<>(0, limit)(mDice); }
    rt::Point anywhere();
    rt::Point inside(const rt::Rect& area);
    rt::Point button(); // of the interface or of a panel over the room
    rt::Point thing();  // in the room
    rt::Point window(); // in the open window, or close beside it
    void tap(rt::Point point, int times = 1);
    void drag(rt::Point from);
    void key(const char* name);

    Hands& mHands;
    rt::Stage& mStage;
    std::mt19937 mDice;
};

} // namespace journey
