/*
 * Shows and hides a hint with one method, toggle, which serves both the tap on the balance and the
 * timer that runs out. mIsUp decides which way the next call goes.
 */
#include "game/Components/ItemBalanceComp/BalanceTooltip.h"

#include "game/UIUtilities/Utilities.h"
#include "runtime/Runtime.h"
#include "runtime/display/InputEvents.h"
#include "runtime/display/MovieClip.h"
#include "runtime/display/TextField.h"

namespace game {
namespace {

constexpr const char* LABEL_SHOW = "show";
constexpr const char* LABEL_HIDE = "hide";

} // namespace

BalanceTooltip::BalanceTooltip(rt::MovieClip& balance, std::function<std::string()> text)
    : mClip(balance.find<rt::MovieClip>("tooltip")),
      mTextField(mClip->find<rt::TextField>("textMC.textTF")),
      mTextTop(mTextField->y()),
      mText(std::move(text)),
      mTimer(*rt::runtime().loop, TOOLTIP_DISPLAY_DURATION, 1)
{
    Utilities::initPlayableMC(*mClip);
    Utilities::setDefaultTextFieldStyle(mTextField.get());
    mTimer.onTick(this, [this] { toggle(); });
    balance.addEventListener(rt::MouseEvent::CLICK, this, &BalanceTooltip::toggle);
}

void BalanceTooltip::toggle()
{
    if (mIsUp) {
        // A timer left running would call toggle later and bring the hint up again.
        mTimer.stop();
        Utilities::playLabelTillEnd(*mClip, LABEL_HIDE);
    } else {
        mTimer.restart();
        Utilities::setOnTop(*mClip->parent()); // the hint of the balance beside it may be up, too
        Utilities::playLabelTillEnd(*mClip, LABEL_SHOW, true);
        mTextField->setText(mText());
        Utilities::setHTMLTextStyle(*mTextField);
        // Centres the text: with a field 40 high and text 20 high it moves down by 10. Starting
        // from mTextTop, not from the present position, keeps the shifts from adding up.
        mTextField->setY(mTextTop + (mTextField->height() - mTextField->textHeight()) / 2);
    }
    mIsUp = !mIsUp;
}

} // namespace game
