/*
 * Counts work as steps done and steps asked for, and turns the share that is done into one of the
 * art's pictures. Also finds the first cost that the player can't meet.
 */
#include "game/Components/RoomManagementComp/Objects/Steps.h"

#include <algorithm>

namespace game {

void Steps::beginAnew(int total)
{
    mTotal = total;
    restore(0);
}

void Steps::restore(int done) { mDone = mTarget = done; }

bool Steps::askForOne()
{
    if (mTarget >= mTotal) return false;
    ++mTarget;
    return true;
}

// One that was asked for before the object began anew counts as asked for again.
void Steps::perform()
{
    // Right after beginAnew() both are 0; a late step then makes both 1, so done never overtakes
    // the target here.
    mTarget = std::max(mTarget, ++mDone);
    mLooksFinished = false;
}

void Steps::takeBackOne()
{
    if (mTarget > 0 && --mTarget == 0) mDone = 0;
}

int Steps::pictureIndex(const std::vector<std::string>& labels) const
{
    // Of 3 steps, 1 gives 0.333 and "progress_33", 2 give 0.667 and "progress_66". If the art
    // lacks a label, the next lower one is tried.
    const double part = looksFinished() ? 1 : mTotal > 0 ? double(mDone) / mTotal : 0;
    const std::pair<double, const char*> states[] = {{0.66, "progress_66"}, {0.33, "progress_33"}, {0, "progress_0"}};
    for (const auto& [from, label] : states) {
        if (part < from) continue;
        const auto found = std::ranges::find(labels, label);
        if (found != labels.end()) return static_cast<int>(found - labels.begin());
    }
    return -1;
}

const ItemCount* firstMissing(const std::vector<ItemCount>& costs, const Owned& owned)
{
    const auto found = std::ranges::find_if(
        costs, [&owned](const ItemCount& cost) { return owned(cost.itemId()) < cost.itemCount(); });
    return found == costs.end() ? nullptr : &*found;
}

} // namespace game
