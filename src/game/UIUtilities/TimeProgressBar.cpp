/*
 * Shows elapsed time as a frame of a clip. activate() notes the start, and a timer then calls
 * step(), which works out the frame from the clock and not from the number of ticks, so late ticks
 * don't stretch the duration. When the time is over the timer stops and the complete handler runs,
 * but isActive() stays true until deactivate().
 */
#include "game/UIUtilities/TimeProgressBar.h"

#include "game/Backend/Configuration/ConfigurationManager.h"
#include "game/Renderer/HWPanel.h"
#include "game/UIUtilities/Utilities.h"
#include "runtime/Runtime.h"
#include "runtime/display/MovieClip.h"
#include "runtime/display/TextField.h"

#include <algorithm>
#include <cmath>

namespace game {
namespace {

constexpr double STEP_MS = 33;

} // namespace

TimeProgressBar::TimeProgressBar(std::shared_ptr<rt::MovieClip> clip, std::shared_ptr<rt::TextField> growingText,
                                 double textSideOffset, bool overRoom)
    : mAsset(std::move(clip)),
      mBar(mAsset->find<rt::MovieClip>("progress")),
      mText(std::move(growingText)),
      mTextSideOffset(textSideOffset),
      mOverRoom(overRoom),
      mTimer(*rt::runtime().loop, STEP_MS)
{
    if (!mBar) mBar = mAsset;
    mAsset->stop();
    mInitialWidth = mBar->width();
    mInitialScaleX = mBar->scaleX();
    if (mText) {
        mText->setAutoSize("center");
        Utilities::setDefaultTextFieldStyle(mText.get());
    }
    mTimer.onTick(this, [this] { step(); });
}

// Defined here, where HWPanel is a complete type, as the unique_ptr needs for deleting it.
TimeProgressBar::~TimeProgressBar() = default;

void TimeProgressBar::activate(int seconds, const std::string& text)
{
    mActive = true;
    mBar->gotoAndStop(1);
    // fitText() may have widened the bar for an earlier text.
    if (mBar->width() != mInitialWidth) {
        mBar->setWidth(mInitialWidth);
        mBar->setScaleX(mInitialScaleX);
    }
    if (mText && !text.empty()) fitText(text);
    mDurationMs = seconds * 1000.0;
    mElapsedMs = 0;
    mStartMs = rt::runtime().clock->now();
    mTimer.restart();
    if (!mOverRoom) return;
    copyOverRoom();
    mAsset->setVisible(false);
}

void TimeProgressBar::fitText(const std::string& text)
{
    mText->setText(text);
    double needed = (mText->textWidth() + mTextSideOffset) * ConfigurationManager::deviceScaleFactor();
    if (ConfigurationManager::isIPhone()) needed *= mBar->scaleX();
    if (mBar->width() < needed) mBar->setWidth(needed);
}

void TimeProgressBar::deactivate()
{
    mActive = false;
    mTimer.stop();
    mCopy.reset();
}

// Needs mCopy, which exists only with mOverRoom and between activate() and deactivate().
rt::Rect TimeProgressBar::areaOnStage() const { return mCopy->areaOnStage(); }

void TimeProgressBar::setSecondsLeft(double seconds)
{
    if (!mTimer.running()) return;
    // With 60 s in all and 15 left, the start moves to 45 s ago and step() sees 45000 ms gone.
    mStartMs = rt::runtime().clock->now() - mDurationMs + seconds * 1000;
    step();
}

void TimeProgressBar::step()
{
    mElapsedMs = rt::runtime().clock->now() - mStartMs;
    if (mElapsedMs > mDurationMs) {
        mBar->gotoAndStop(mBar->totalFrames());
        mTimer.stop();
        // Runs from a copy and as the last step, since the handler may end the bar.
        if (const auto handler = mCompleteHandler) handler();
        return;
    }
    // 5000 of 10000 ms with 20 frames gives 10; the very start gives 0, which is raised to 1
    // below. max() avoids dividing by a duration of 0.
    const int frame = static_cast<int>(std::floor(mElapsedMs / std::max(1.0, mDurationMs) * mBar->totalFrames() + 0.5));
    mBar->gotoAndStop(std::max(1, frame));
    if (mOverRoom) copyOverRoom();
}

void TimeProgressBar::copyOverRoom()
{
    mCopy = std::make_unique<HWPanel>(*mAsset, HardwareRoomDisplay::LAYER_MAX, mPosition);
}

} // namespace game
