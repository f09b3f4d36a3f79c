/*
 * Keeps a page number and a total, and brings the text and both buttons into line with them
 * through updateDisplay(). A click goes through the handler set by arm(), which turns the page
 * before it tells the owner.
 */
#include "game/UIUtilities/NewPageNavigation.h"

#include "game/UIUtilities/Utilities.h"
#include "runtime/display/TextField.h"

#include <algorithm>

namespace game {

NewPageNavigation::NewPageNavigation(Button nextButton, Button prevButton, std::shared_ptr<rt::TextField> text)
    : mNextButton(std::move(nextButton)), mPrevButton(std::move(prevButton)), mText(std::move(text))
{
    if (mText) mText->selectable = false;
}

void NewPageNavigation::activate(int current, int total)
{
    mCurrentPage = current;
    mTotalPages = total;
    mNextButton->activate();
    mPrevButton->activate();
    updateDisplay();
}

void NewPageNavigation::deactivate()
{
    mNextButton->deactivate();
    mPrevButton->deactivate();
}

void NewPageNavigation::updateDisplay()
{
    if (mText) {
        mText->setText(std::to_string(mCurrentPage) + "/" + std::to_string(mTotalPages));
        Utilities::setTextFieldStyle(*mText);
    }
    // On page 1 of 3 only next is enabled, on 2 both, on 3 only previous. With 0 of 0 or 1 of 1
    // neither is.
    mPrevButton->setEnabled(mCurrentPage > 1 && mCurrentPage <= mTotalPages);
    mNextButton->setEnabled(mCurrentPage >= 1 && mCurrentPage < mTotalPages);
}

void NewPageNavigation::setCurrentPage(int page)
{
    mCurrentPage = page;
    updateDisplay();
}

void NewPageNavigation::setTotalPages(int total)
{
    mTotalPages = total;
    // A shrinking total pulls the page back: page 5 of a new total of 3 becomes 3.
    setCurrentPage(std::min(mCurrentPage, total));
}

void NewPageNavigation::setButtonsVisibility(bool visible)
{
    mButtonsVisible = visible;
    mNextButton->setVisible(visible);
    mPrevButton->setVisible(visible);
}

void NewPageNavigation::arm(KVNButton& button, int step, std::function<void()> handler)
{
    // The handler holds this object's address, so the object must not move while its buttons can
    // be clicked.
    button.setClickHandler([this, step, handler = std::move(handler)](rt::MouseEvent&) {
        setCurrentPage(mCurrentPage + step);
        if (handler) handler();
    });
}

} // namespace game
