#pragma once

#include "game/UIUtilities/KVNButton.h"

namespace rt {
class TextField;
}

namespace game {

// A button for the next page and one for the previous, enabled while there is one. Pages count
// from 1.
class NewPageNavigation {
public:
    using Button = std::unique_ptr<KVNButton>;

    // `text`, if given, shows the page and the total.
    NewPageNavigation(Button nextButton, Button prevButton, std::shared_ptr<rt::TextField> text = nullptr);

    void activate(int current = 0, int total = 0);
    void deactivate();
    void updateDisplay();

    int currentPage() const { return mCurrentPage; }
    void setCurrentPage(int page);
    int totalPages() const { return mTotalPages; }
    void setTotalPages(int total);
    bool buttonsVisibility() const { return mButtonsVisible; }
    void setButtonsVisibility(bool visible);

    // Called after the page has changed; a button without a handler turns no page.
    void setNextHandler(std::function<void()> handler) { arm(*mNextButton, 1, std::move(handler)); }
    void setPrevHandler(std::function<void()> handler) { arm(*mPrevButton, -1, std::move(handler)); }

private:
    void arm(KVNButton& button, int step, std::function<void()> handler);

    Button mNextButton;
    Button mPrevButton;
    std::shared_ptr<rt::TextField> mText;
    int mCurrentPage = 0;
    int mTotalPages = 0;
    bool mButtonsVisible = true;
};

} // namespace game
