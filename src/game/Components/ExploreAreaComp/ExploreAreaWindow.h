#pragma once

#include "game/UIUtilities/ModalDialogs/ModalDialog.h"

namespace game {

class ItemCount;
class OpenGloomRequestEvent;

// What it takes to clear a piece of the gloom, and the button that does it.
class ExploreAreaWindow : public rt::Owner {
public:
    ExploreAreaWindow();
    ~ExploreAreaWindow() override;

private:
    void onOpenRequest(OpenGloomRequestEvent& event);
    void open();
    void buyMissing(const std::string& itemId, int count);
    void unlock();
    void showComplete();

    std::string mCellId;
    std::function<void()> mOnBuyCB;
    std::vector<ItemCount> mCosts;

    ModalDialog mWindow;
    ModalDialog mExploreCompleteWindow;
};

} // namespace game
