#pragma once

#include "game/UIUtilities/ModalDialogs/ModalDialog.h"

namespace game {

class WindowOpenEvent;

// Finishes at once what a building makes, for hard currency or a video. The server charges; the
// building goes on when it has agreed.
class SpeedUpWindow : public rt::Owner {
public:
    SpeedUpWindow();

private:
    void onOpenRequest(WindowOpenEvent& event);
    void fill(const std::string& objectId, int secondsLeft, int price);
    void speedUpWithHardCurrency(const std::string& objectId, int price);

    ModalDialog mWindow;
};

} // namespace game
