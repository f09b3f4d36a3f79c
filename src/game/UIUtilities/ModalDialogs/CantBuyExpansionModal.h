#pragma once

#include "game/UIUtilities/ModalDialogs/IModalDialogWindow.h"
#include "game/UIUtilities/ModalDialogs/ModalDialog.h"

namespace game {

// Tells the player that a fogged area can't be explored yet.
class CantBuyExpansionModal : public IModalDialogWindow {
public:
    CantBuyExpansionModal();

    void setOnCloseHandler(std::function<void()> handler) override { mDialog.onClosed(std::move(handler)); }
    void activate() override; // opens it
    void deactivate() override { mDialog.close(); }
    std::shared_ptr<rt::Sprite> mc() const override;

private:
    ModalDialog mDialog;
};

} // namespace game
