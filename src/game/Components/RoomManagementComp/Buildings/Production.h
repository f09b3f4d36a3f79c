#pragma once

#include <string>
#include <vector>

namespace rt {
class Clock;
}

namespace game {

class ItemBuilding;
class MiningOption;

// What a building is at: it lacks materials, makes something, holds it ready, or rests. Follows
// from its level, from what it was set to make and from the clock.
class Production {
public:
    enum State {
        STATE_WAITING_FOR_FINISH = -1, // it still lacks materials
        STATE_IDLE,
        STATE_WAITING_FOR_PICK,
        STATE_OPERATION_IN_PROGRESS
    };

    Production(const ItemBuilding& item, const rt::Clock& clock) : mItem(item), mClock(clock) {}

    State state() const;
    int level() const { return mCurrentLevel; } // 0: not finished
    void setLevel(int level) { mCurrentLevel = level; }
    bool needFinish() const; // materials

    // What it makes or has made; empty and null for nothing.
    const std::string& operation() const { return mCurrentOperation; }
    const MiningOption* option() const;
    void begin(const std::string& miningId, int seconds);
    void clear() { mCurrentOperation.clear(); }

    void setSecondsLeft(double seconds);
    int secondsLeft() const;   // rounded up
    double percentage() const; // done, of 1; -1 when nothing is made

    double harvestEnergy() const; // that it takes to collect now

    // Of the art's labelled pictures the one for this moment; -1: there is none.
    int pictureIndex(const std::vector<std::string>& labels) const;

private:
    const ItemBuilding& mItem;
    const rt::Clock& mClock;
    int mCurrentLevel = 0;
    std::string mCurrentOperation;
    double mWhenMiningOperationFinishes = 0; // by the clock
};

} // namespace game
