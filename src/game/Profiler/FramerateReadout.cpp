/*
 * Builds the readout's text from two parts: a rate worked out at each update and a block of memory
 * and processor figures refreshed every hundredth frame. Both compare the clock with values kept
 * from the call before.
 */
#include "game/Profiler/FramerateReadout.h"

#include "game/Profiler/Memory.h"
#include "runtime/Runtime.h"

#include <ctime>
#include <numeric>

namespace game {
namespace {

constexpr unsigned FRAMES_PER_SAMPLE = 100;

std::string megabytes(double bytes) { return std::to_string(static_cast<long>(bytes / 1'048'576)); }

} // namespace

FramerateReadout::FramerateReadout()
{
    setTextColor(0xffff00);
    setScale(3);
    setAutoSize("left");
    setMultiline(true);
    mouseEnabled = false;
    setVisible(false);
}

void FramerateReadout::update(unsigned frame)
{
    if (!visible()) return;
    const double now = rt::runtime().clock->now();
    std::string rate;
    if (mStarted) {
        // A ring of the last ten frame durations: ten of 16 ms average 16, which shows 1000 / 16 =
        // 62 in whole numbers.
        mFrames[frame % mFrames.size()] = static_cast<int>(now - mLastFrame);
        const int average = std::accumulate(mFrames.begin(), mFrames.end(), 0) / static_cast<int>(mFrames.size());
        rate = std::to_string(average == 0 ? 0 : 1000 / average);
    }
    mStarted = true;
    mLastFrame = now;
    if (mUse.empty() || frame % FRAMES_PER_SAMPLE == 0) sampleUse();
    setText(rate + mUse);
}

void FramerateReadout::sampleUse()
{
    const MemoryUse memory = MemoryUse::now();
    const double now = rt::runtime().clock->now(), processor = 1000.0 * std::clock() / CLOCKS_PER_SEC;
    // Percent of one processor core: 500 ms of processor time within 1,000 ms is 50, and several
    // busy threads can pass 100.
    const double use = now > mLastSample ? 100 * (processor - mLastProcessorTime) / (now - mLastSample) : 0;
    mLastSample = now;
    mLastProcessorTime = processor;
    mUse = "\nFM:" + megabytes(memory.machineFree) + "\nPM:" + megabytes(memory.process - memory.shared) +
           "\nTM:" + megabytes(memory.process) + "\nCPU:" + std::to_string(static_cast<int>(use));
}

} // namespace game
