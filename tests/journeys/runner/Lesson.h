#pragma once

#include "Pupil.h"

#include "runtime/events/Owner.h"

#include <map>

namespace game {
class BaseScriptCommand;
}

namespace journey {

// The tutorial, with a pupil who does what it asks: it has to go on, without errors, and a harvest has to pay.
class Lesson : public rt::Owner {
public:
    explicit Lesson(Hands& hands);

    bool act() { return mPupil.act(); } // false while nothing is asked for
    void check(); // a moment after each deed. Throws Problem, which says where the tutorial stands
    static bool isOver();

private:
    void noteStep();

    Hands& mHands;
    Pupil mPupil;
    const game::BaseScriptCommand* mStep = nullptr; // the script waits for it
    int mMoments = 0;                               // so long
    std::map<std::string, unsigned> mBelongings;    // of the player before that
    std::string mError;                             // that no code has caught
};

} // namespace journey
