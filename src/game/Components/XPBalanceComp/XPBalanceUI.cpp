/*
 * Looks up a bar and two text fields in a symbol and passes numbers on to them; the bar and the
 * number beside it are set by separate calls, which the caller has to keep in step.
 */
#include "game/Components/XPBalanceComp/XPBalanceUI.h"

#include "game/UIUtilities/Utilities.h"
#include "runtime/display/MovieClip.h"
#include "runtime/display/TextField.h"

namespace game {

XPBalanceUI::XPBalanceUI(const rt::MovieClip& symbol)
    : mProgressBar(symbol.find<rt::MovieClip>("progressSymbol")),
      mLevelText(symbol.find<rt::TextField>("levelText")),
      mValueText(symbol.find<rt::TextField>("valueText"))
{
    Utilities::setDefaultTextFieldStyle(mLevelText.get());
    mProgressBar.activate();
}

void XPBalanceUI::setLevel(unsigned level) { mLevelText->setText(std::to_string(level)); }
void XPBalanceUI::setXP(unsigned count) { Utilities::showWhole(*mValueText, std::to_string(count)); }

} // namespace game
