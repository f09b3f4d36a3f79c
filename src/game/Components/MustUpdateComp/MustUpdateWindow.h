#pragma once

#include "game/UIUtilities/ModalDialogs/ModalDialog.h"

namespace game {

// Tells the player that this version can't go on, and leads to the store. Nothing closes it.
class MustUpdateWindow {
public:
    MustUpdateWindow(); // opens at once

private:
    ModalDialog mWindow;
};

} // namespace game
