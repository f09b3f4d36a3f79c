#pragma once

#include "game/Components/CloseConfirmComp/CloseConfirmWindowUI.h"
#include "game/Components/CloseConfirmComp/ICloseConfirmWindow.h"

namespace game {

// Asks whether to leave the game.
class CloseConfirmWindow : public rt::Owner, public ICloseConfirmWindow {
public:
    CloseConfirmWindow();
    void cancel() override;
    void quit() override;

private:
    void open();

    CloseConfirmWindowUI mView;
};

} // namespace game
