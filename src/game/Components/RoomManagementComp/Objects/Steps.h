#pragma once

#include "game/Backend/Items/Data/ItemCount.h"

#include <functional>
#include <string>
#include <vector>

namespace game {

// The work on an object in a room: how many steps it takes, how many are done, and how many the
// player has asked for. After the last one it can begin anew.
class Steps {
public:
    void beginAnew(int total);
    void restore(int done); // as the server remembers it

    int total() const { return mTotal; }
    int done() const { return mDone; }
    int target() const { return mTarget; } // done and asked for
    bool isLast() const { return mDone == mTotal; }
    bool isUpToDate() const { return mDone == mTarget; } // nothing more is asked for

    bool askForOne(); // false when all have been
    void perform();
    void skip() { mDone = mTarget; } // what is asked for
    void takeBackOne();              // that was asked for and won't be done

    // What was finished looks so until the first step of the next time.
    bool looksFinished() const { return mLooksFinished || (mTotal > 0 && isLast()); }
    void setLooksFinished(bool value) { mLooksFinished = value; }
    // Of the art's labelled pictures the latest one for what is done; -1: there is none.
    int pictureIndex(const std::vector<std::string>& labels) const;

private:
    int mTotal = 0, mDone = 0, mTarget = 0;
    bool mLooksFinished = false;
};

// The first of these of which the player has too little; null when he can pay them all.
using Owned = std::function<double(const std::string& itemId)>;
const ItemCount* firstMissing(const std::vector<ItemCount>& costs, const Owned& owned);

} // namespace game
