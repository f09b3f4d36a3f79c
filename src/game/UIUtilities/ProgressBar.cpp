/*
 * Shows a value as a frame of a clip, and moves there one frame per ENTER_FRAME. setValues() picks
 * the destination and direction, and onFrame() takes the steps while the bar is active. The text
 * changes at once, without waiting for the bar.
 */
#include "game/UIUtilities/ProgressBar.h"

#include "game/UIUtilities/Utilities.h"
#include "runtime/display/MovieClip.h"
#include "runtime/display/TextField.h"

#include <algorithm>
#include <cmath>
#include <stdexcept>

namespace game {
namespace {

void fillIn(std::string& text, std::string_view place, unsigned value)
{
    // Replaces the first occurrence only; a format without the place stays as it is, so showing
    // the total is optional.
    if (const std::size_t at = text.find(place); at != std::string::npos)
        text.replace(at, place.size(), Utilities::formatNumber(value));
}

} // namespace

ProgressBar::ProgressBar(std::shared_ptr<rt::MovieClip> progressClip, std::shared_ptr<rt::TextField> textField,
                         std::string textFormat)
    : mClip(std::move(progressClip)),
      mEffect(mClip->find<rt::MovieClip>("effect")),
      mText(std::move(textField)),
      mFormat(std::move(textFormat))
{
    if (mText && mFormat.find(CURRENT_VALUE_FORMAT) == std::string::npos)
        throw std::invalid_argument("Text format is incorrect.");
    // An effect is used only if it has both labels, since setValues() plays from one and onFrame()
    // from the other.
    if (mEffect && !(mEffect->hasLabel("start") && mEffect->hasLabel("end"))) mEffect.reset();
    mClip->gotoAndStop(1);
    if (mEffect) mEffect->stop();
}

void ProgressBar::activate()
{
    // A zero total marks that no values are set, so the next setValues() is accepted even if it
    // repeats the old ones.
    mTotalValue = 0;
    mDestination = mDirection = 0;
    mClip->addEventListener(rt::DisplayObject::ENTER_FRAME, this, &ProgressBar::onFrame);
}

void ProgressBar::deactivate()
{
    mClip->removeEventListener(rt::DisplayObject::ENTER_FRAME, this, &ProgressBar::onFrame);
    mClip->gotoAndStop(1);
}

void ProgressBar::setValues(unsigned current, unsigned total, bool showAnimation)
{
    if (total == 0 || (current == mCurrentValue && total == mTotalValue)) return;
    const int frames = mClip->totalFrames();
    const double share = std::min(1.0, double(current) / total); // refills can go beyond the total
    // With 40 frames, 30 of 120 gives frame 10. Zero gives frame 1, as frames count from 1.
    mDestination = std::max(1, static_cast<int>(std::ceil(share * frames)));
    if (mTotalValue != 0 && mTotalValue != total) {
        // A new total sends the bar once around, upwards if it grew and downwards if it shrank.
        // The extra lap puts the destination beyond the last frame until onFrame() wraps.
        mDestination += frames;
        mDirection = mTotalValue < total ? 1 : -1;
    } else {
        mDirection = mDestination > mClip->currentFrame() ? 1 : -1;
    }
    mTotalValue = total;
    mCurrentValue = current;
    if (!showAnimation)
        mClip->gotoAndStop(mDestination);
    else if (mEffect)
        mEffect->gotoAndPlay("start");
    showText();
}

void ProgressBar::showText()
{
    if (!mText) return;
    std::string text = mFormat;
    fillIn(text, CURRENT_VALUE_FORMAT, mCurrentValue);
    fillIn(text, TOTAL_VALUE_FORMAT, mTotalValue);
    mText->setText(text);
    Utilities::setHTMLTextStyle(*mText);
}

void ProgressBar::onFrame()
{
    const int frame = mClip->currentFrame(), frames = mClip->totalFrames();
    if (mDirection == 0 || frame == mDestination) return;
    // Going up from frame 30 of 40 to destination 50, the bar reaches 40, the destination becomes
    // 10, and it goes on from frame 1. Going down, it wraps from 1 to 40.
    const bool around = frame == (mDirection > 0 ? frames : 1);
    if (around) mDestination -= frames;
    mClip->gotoAndStop(!around ? frame + mDirection : mDirection > 0 ? 1 : frames);
    if (mClip->currentFrame() == mDestination && mEffect) mEffect->gotoAndPlay("end");
}

std::string ProgressBar::text() const { return mText ? mText->text() : ""; }

} // namespace game
