#pragma once

#include "game/UIUtilities/ModalDialogs/ModalDialog.h"

namespace game {

// Offers the player a film on his way to another room, when there is one.
class SponsorMessage {
public:
    // `enter` lets him go on, whatever he decides. The film comes once he is on his way.
    void askBefore(ModalDialog::Action enter);

private:
    ModalDialog mWindow;
};

} // namespace game
