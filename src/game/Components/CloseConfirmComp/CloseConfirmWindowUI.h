#pragma once

#include "game/UIUtilities/ModalDialogs/ModalDialog.h"

namespace game {

class ICloseConfirmWindow;

// The quit window as the player sees it.
class CloseConfirmWindowUI {
public:
    explicit CloseConfirmWindowUI(ICloseConfirmWindow& logic) : mLogic(logic) {}

    void activate(std::shared_ptr<rt::Sprite> layer); // null: the modal layer
    void deactivate() { mWindow.close(); }
    bool isActive() const { return mWindow.isOpen(); }

private:
    ICloseConfirmWindow& mLogic;
    ModalDialog mWindow;
};

} // namespace game
