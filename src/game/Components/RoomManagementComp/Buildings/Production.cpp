/*
 * Works out what a building is doing from stored values: its level, the id of what it makes and
 * the clock time in milliseconds at which that is ready. No timer runs here, so state, progress,
 * picture and energy are derived afresh on each call. begin() sets the id and the end time, and
 * clear() empties the id, which makes a finished building idle again.
 */
#include "game/Components/RoomManagementComp/Buildings/Production.h"

#include "game/Backend/Items/Data/ItemBuilding.h"
#include "runtime/loop/Clock.h"

#include <algorithm>
#include <cmath>

namespace game {

bool Production::needFinish() const
{
    return mCurrentLevel == 0 && !mItem.upgrades().empty() && !mItem.upgrades().front().empty();
}

Production::State Production::state() const
{
    // Comes first, so a building that lacks materials never counts as idle, even with nothing set
    // to make.
    if (needFinish()) return STATE_WAITING_FOR_FINISH;
    if (mCurrentOperation.empty()) return STATE_IDLE;
    return mClock.now() < mWhenMiningOperationFinishes ? STATE_OPERATION_IN_PROGRESS : STATE_WAITING_FOR_PICK;
}

const MiningOption* Production::option() const { return mItem.getMiningById(mCurrentOperation); }

void Production::begin(const std::string& miningId, int seconds)
{
    mCurrentOperation = miningId;
    setSecondsLeft(seconds);
}

void Production::setSecondsLeft(double seconds) { mWhenMiningOperationFinishes = mClock.now() + seconds * 1000; }

int Production::secondsLeft() const
{
    // 200 ms left still count as 1 second, so 0 appears only once the time is up.
    return std::max(0, static_cast<int>(std::ceil((mWhenMiningOperationFinishes - mClock.now()) / 1000)));
}

double Production::percentage() const
{
    const MiningOption* making = option();
    if (!making || making->miningTime().seconds() == 0) return -1;
    const double left = (mWhenMiningOperationFinishes - mClock.now()) / 1000;
    // With 15 of 60 seconds left this is 1 - 15 / 60 = 0.75; past the end it stays at 1.
    return std::min(1.0, 1 - left / making->miningTime().seconds());
}

double Production::harvestEnergy() const
{
    const bool isHarvest = state() == STATE_WAITING_FOR_PICK && mCurrentLevel > 0 && option();
    return isHarvest ? std::max(0.0, mItem.harvestEnergyCost()) : 0;
}

int Production::pictureIndex(const std::vector<std::string>& labels) const
{
    const auto indexOf = [&labels](const char* label) {
        const auto found = std::ranges::find_if(labels, [label](const auto& one) { return one.starts_with(label); });
        return found == labels.end() ? -1 : static_cast<int>(found - labels.begin());
    };
    if (state() == STATE_WAITING_FOR_PICK) return indexOf("progress_100");
    const int half = indexOf("progress_50");
    return half != -1 && percentage() > 0.5 ? half : indexOf("progress_0");
}

} // namespace game
