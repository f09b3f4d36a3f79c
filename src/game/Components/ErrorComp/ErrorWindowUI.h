#pragma once

#include "game/UIUtilities/ModalDialogs/ModalDialog.h"

#include <string>

namespace game {

// A window that tells of a failure and that the player can't get past: it has one button at most.
class ErrorWindowUI {
public:
    // Its texts are part of the symbol unless setTexts replaces them.
    explicit ErrorWindowUI(const std::string& symbol) { mWindow.create(symbol); }

    void setTexts(const std::string& title, const std::string& message);
    // Without an action the button is hidden.
    void setButton(const std::string& name, ModalDialog::Action action);
    void open() { mWindow.open({.closesOnTapOut = false}); }

private:
    ModalDialog mWindow;
};

} // namespace game
