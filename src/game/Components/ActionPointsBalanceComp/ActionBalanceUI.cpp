/*
 * Shows the action points by finding a progress bar and a text field in the given symbol;
 * setValues then updates both, and the text gives the current count without the total.
 */
#include "game/Components/ActionPointsBalanceComp/ActionBalanceUI.h"

#include "game/UIUtilities/Utilities.h"
#include "runtime/display/MovieClip.h"
#include "runtime/display/TextField.h"

namespace game {

ActionBalanceUI::ActionBalanceUI(const rt::MovieClip& symbol)
    : mProgressBar(symbol.find<rt::MovieClip>("progressSymbol")), mValueText(symbol.find<rt::TextField>("valueText"))
{
    mProgressBar.activate();
}

void ActionBalanceUI::setValues(unsigned current, unsigned total)
{
    mProgressBar.setValues(current, total);
    Utilities::showWhole(*mValueText, std::to_string(current));
}

} // namespace game
