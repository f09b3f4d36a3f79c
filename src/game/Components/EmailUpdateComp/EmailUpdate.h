#pragma once

#include "game/UIUtilities/ModalDialogs/ModalDialog.h"

namespace rt {
class TextField;
}

namespace game {

// Asks for the player's e-mail address.
class EmailUpdate : public rt::Owner {
public:
    EmailUpdate();

private:
    void open();
    void send();
    void emptyField();
    void showWhetherValid();

    ModalDialog mWindow;
    std::shared_ptr<rt::TextField> mField; // of the window
};

} // namespace game
