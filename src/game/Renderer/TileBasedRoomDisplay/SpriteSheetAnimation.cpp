/*
 * Picks the frame to draw from the time since the animation's first draw, and moves through the
 * cycling entries when an animation has shown its last frame often enough.
 */
#include "game/Renderer/TileBasedRoomDisplay/SpriteSheetAnimation.h"

#include "runtime/Runtime.h"

#include <algorithm>

namespace game {
namespace {

constexpr double FRAME_MS = 1000.0 / 15;

}

SpriteSheetAnimation::SpriteSheetAnimation(std::shared_ptr<SpriteSheetAnimationData> data)
    : mAnimationData(std::move(data))
{
    setAnimation("");
}

void SpriteSheetAnimation::setAnimation(std::string_view name, bool loop)
{
    mCurrentAnimation = &mAnimationData->animation(name);
    mLoop = loop;
    mFrame = 0;
    mDrawn = false;
}

void SpriteSheetAnimation::update()
{
    cycle();
    const double now = rt::runtime().clock->now();
    // The clock starts with the first draw, so time between setAnimation() and that draw skips no
    // frames.
    if (!mDrawn) mStartAnimationTime = now;
    mDrawn = true;
    // After 250 ms this is frame 3; an animation of three frames then shows frame 0 when looping,
    // or stays on frame 2.
    const auto frame = static_cast<std::size_t>((now - mStartAnimationTime) / FRAME_MS);
    const std::size_t total = mCurrentAnimation->frames.size();
    mFrame = mLoop ? frame % total : std::min(frame, total - 1);
}

void SpriteSheetAnimation::cycle()
{
    if (!mDrawn || mFrame + 1 < mCurrentAnimation->frames.size()) return;
    const auto entry = std::ranges::find(mAutoCyclingData, mCurrentAnimation->animationName, &AnimationCycleData::name);
    // Counts every update that finds the last frame drawn.
    if (entry == mAutoCyclingData.end() || ++entry->played < entry->count) return;
    entry->played = 0;
    const auto next = std::next(entry);
    setAnimation(next == mAutoCyclingData.end() ? mAutoCyclingData.front().name : next->name);
}

} // namespace game
