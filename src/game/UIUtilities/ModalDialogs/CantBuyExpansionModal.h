#pragma once

#include "game/UIUtilities/ModalDialogs/IModalDialogWindow.h"

namespace game {

class KVNButton;

// Tells the player that a fogged area can't be explored yet.
class CantBuyExpansionModal : public IModalDialogWindow {
public:
    CantBuyExpansionModal();
    ~CantBuyExpansionModal() override;

    void setOnCloseHandler(std::function<void()> handler) override { mOnClose = std::move(handler); }
    void activate() override;
    void deactivate() override;
    std::shared_ptr<rt::Sprite> mc() const override { return mClip; }

private:
    std::unique_ptr<KVNButton> makeButton(const char* name);

    std::shared_ptr<rt::Sprite> mClip;
    std::unique_ptr<KVNButton> mOkButton;
    std::unique_ptr<KVNButton> mCloseButton;
    std::function<void()> mOnClose;
};

} // namespace game
